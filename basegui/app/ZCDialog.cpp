/*
 * Base of the dialogs: lays out the contents, adds a header band and buttons on demand, and
 * remembers the window's geometry under a name. The parts may be asked for in any order, as each
 * first makes sure of the layout. Geometry is saved on closing only after `LoadSettings` was
 * called with a name set.
 */
#include "basegui/app/ZCDialog.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCHeaderBox.h"
#include "basegui/app/ZCSettings.h"
#include "basegui/app/ZCVentanas.h"

#include <QIcon>
#include <QKeyEvent>
#include <QPushButton>
#include <QStyle>
#include <QVBoxLayout>

ZCDialog::ZCDialog(const QString& titulo, QWidget* parent, const QString& nombreSettings, Qt::WindowFlags flags)
    : QDialog(parent, flags), m_nombreSettings(nombreSettings)
{
    setWindowTitle(titulo);
}

QVBoxLayout* ZCDialog::AseguraMainLayout()
{
    // Two layouts, made at the first call: the outer one has no margins, so that the header
    // reaches the edges, and the inner one, which is returned, gives the contents theirs.
    if (!m_mainLayout) {
        auto* exterior = new QVBoxLayout(this);
        exterior->setContentsMargins(0, 0, 0, 0);
        exterior->setSpacing(0);
        m_mainLayout = new QVBoxLayout;
        m_mainLayout->setContentsMargins(
            style()->pixelMetric(QStyle::PM_LayoutLeftMargin), style()->pixelMetric(QStyle::PM_LayoutTopMargin),
            style()->pixelMetric(QStyle::PM_LayoutRightMargin), style()->pixelMetric(QStyle::PM_LayoutBottomMargin));
        // Set, as it would be that of the layout around it.
        m_mainLayout->setSpacing(qMax(8, style()->pixelMetric(QStyle::PM_LayoutVerticalSpacing)));
        exterior->addLayout(m_mainLayout, 1);
    }
    return m_mainLayout;
}

void ZCDialog::AddBotonesAceptarCancelar()
{
    // A second call would add a second pair of buttons.
    if (m_pLayoutBotones)
        return;
    m_pLayoutBotones = new QHBoxLayout;
    m_pLayoutBotones->addStretch();
    m_pLayoutBotones->addWidget(m_pBotonAceptar = new QPushButton(tr("&Aceptar")));
    m_pLayoutBotones->addWidget(m_botonCancelar = new QPushButton(tr("&Cancelar")));
    m_pBotonAceptar->setDefault(true);
    connect(m_pBotonAceptar, &QPushButton::clicked, this, &QDialog::accept);
    connect(m_botonCancelar, &QPushButton::clicked, this, &QDialog::reject);
    AseguraMainLayout()->addLayout(m_pLayoutBotones);
}

void ZCDialog::EnableGradientHeader(const QString& titulo, const QString& icono)
{
    // Built once; later calls change just the text and the icon.
    if (!m_headerBox) {
        const ZCApplication* app = GetApplication();
        m_headerBox = new ZCHeaderBox(app ? app->GetColorApp(ZCApplication::ColorCabeceraTexto) : QColor(Qt::white),
                                      app ? app->GetColorApp(ZCApplication::ColorCabecera) : QColor(38, 70, 101),
                                      QString(), 1.35, QString(), true, this);
        AseguraMainLayout();
        // `layout()` is the outer layout made by `AseguraMainLayout`, hence the cast; a derived
        // class must not have set another one. Index 0 puts the band above contents that were
        // added earlier.
        static_cast<QVBoxLayout*>(layout())->insertWidget(0, m_headerBox);
    }
    m_headerBox->SetTexto(titulo);
    m_headerBox->SetIcono(QIcon(icono));
}

void ZCDialog::LoadSettings()
{
    if (m_nombreSettings.isEmpty())
        return;
    // Set before anything is read, so that a dialog with no stored geometry still saves its first
    // one.
    m_guardarAlCerrar = true;
    // Without a stored value the array is empty, restoring fails, and the window keeps its default
    // place.
    if (restoreGeometry(ZCSettings(QStringLiteral("Dialogos")).value(m_nombreSettings).toByteArray()))
        TraeAPantalla(this);
}

void ZCDialog::SaveSettings()
{
    if (!m_nombreSettings.isEmpty())
        ZCSettings(QStringLiteral("Dialogos")).setValue(m_nombreSettings, saveGeometry());
}

void ZCDialog::keyPressEvent(QKeyEvent* event)
{
    // Escape is swallowed while there is work to lose; the Cancel button calls `reject` directly
    // and is not affected.
    if (!event->matches(QKeySequence::Cancel) || !HayTrabajo())
        QDialog::keyPressEvent(event);
}

void ZCDialog::done(int resultado)
{
    // `accept` and `reject` both come through here, so either way of closing saves, before the
    // base class hides the window.
    if (m_guardarAlCerrar)
        SaveSettings();
    QDialog::done(resultado);
}
