#include "basegui/app/ZCDialog.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCHeaderBox.h"
#include "basegui/app/ZCSettings.h"

#include <QIcon>
#include <QPushButton>
#include <QStyle>
#include <QVBoxLayout>

ZCDialog::ZCDialog(const QString& szTitulo, QWidget* pParent, const QString& szNombreSettings, Qt::WindowFlags flags)
    : QDialog(pParent, flags), m_szNombreSettings(szNombreSettings)
{
    setWindowTitle(szTitulo);
}

QVBoxLayout* ZCDialog::AseguraMainLayout()
{
    if (!m_pMainLayout) {
        auto* pExterior = new QVBoxLayout(this);
        pExterior->setContentsMargins(0, 0, 0, 0);
        pExterior->setSpacing(0);
        m_pMainLayout = new QVBoxLayout;
        m_pMainLayout->setContentsMargins(
            style()->pixelMetric(QStyle::PM_LayoutLeftMargin), style()->pixelMetric(QStyle::PM_LayoutTopMargin),
            style()->pixelMetric(QStyle::PM_LayoutRightMargin), style()->pixelMetric(QStyle::PM_LayoutBottomMargin));
        // Set, as it would be that of the layout around it.
        m_pMainLayout->setSpacing(qMax(8, style()->pixelMetric(QStyle::PM_LayoutVerticalSpacing)));
        pExterior->addLayout(m_pMainLayout, 1);
    }
    return m_pMainLayout;
}

void ZCDialog::AddBotonesAceptarCancelar()
{
    if (m_pLayoutBotones)
        return;
    m_pLayoutBotones = new QHBoxLayout;
    m_pLayoutBotones->addStretch();
    m_pLayoutBotones->addWidget(m_pBotonAceptar = new QPushButton(tr("&Aceptar")));
    m_pLayoutBotones->addWidget(m_pBotonCancelar = new QPushButton(tr("&Cancelar")));
    m_pBotonAceptar->setDefault(true);
    connect(m_pBotonAceptar, &QPushButton::clicked, this, &QDialog::accept);
    connect(m_pBotonCancelar, &QPushButton::clicked, this, &QDialog::reject);
    AseguraMainLayout()->addLayout(m_pLayoutBotones);
}

void ZCDialog::EnableGradientHeader(const QString& szTitulo, const QString& szIcono)
{
    if (!m_pHeaderBox) {
        const ZCApplication* pApp = GetApplication();
        m_pHeaderBox = new ZCHeaderBox(pApp ? pApp->GetColorApp(ZCApplication::ColorCabeceraTexto) : QColor(Qt::white),
                                       pApp ? pApp->GetColorApp(ZCApplication::ColorCabecera) : QColor(38, 70, 101),
                                       QString(), 1.35, QString(), true, this);
        AseguraMainLayout();
        static_cast<QVBoxLayout*>(layout())->insertWidget(0, m_pHeaderBox);
    }
    m_pHeaderBox->SetTexto(szTitulo);
    m_pHeaderBox->SetIcono(QIcon(szIcono));
}

void ZCDialog::LoadSettings()
{
    if (m_szNombreSettings.isEmpty())
        return;
    m_bGuardarAlCerrar = true;
    restoreGeometry(ZCSettings(QStringLiteral("Dialogos")).value(m_szNombreSettings).toByteArray());
}

void ZCDialog::SaveSettings()
{
    if (!m_szNombreSettings.isEmpty())
        ZCSettings(QStringLiteral("Dialogos")).setValue(m_szNombreSettings, saveGeometry());
}

void ZCDialog::done(int nResultado)
{
    if (m_bGuardarAlCerrar)
        SaveSettings();
    QDialog::done(nResultado);
}
