#include "basegui/app/ZCBaseWizard.h"

#include "basegui/app/ZCHeaderBox.h"
#include "basegui/drawing/ZCTonos.h"

#include <QFrame>
#include <QHBoxLayout>
#include <QPushButton>
#include <QStackedWidget>
#include <QVBoxLayout>

ZCBaseWizard::ZCBaseWizard(QWidget* parent, const QString& titulo, const QString& textoHeader)
    : ZCDialog(titulo, parent, QString(), Qt::Dialog | Qt::WindowTitleHint | Qt::WindowCloseButtonHint)
{
    EnableGradientHeader(textoHeader, QString());
    QVBoxLayout* layout = AseguraMainLayout();
    layout->addWidget(m_pPila = new QStackedWidget, 1);

    auto* linea = new QFrame;
    linea->setFrameStyle(QFrame::HLine | QFrame::Plain);
    QPalette paleta = palette();
    paleta.setColor(QPalette::WindowText, ZCTonos::Linea(paleta));
    linea->setPalette(paleta);
    layout->addWidget(linea);

    m_pLayoutBotones = new QHBoxLayout;
    m_pLayoutBotones->addStretch();
    m_pLayoutBotones->addWidget(m_pBotonBack = new QPushButton(tr("&Atrás")));
    m_pLayoutBotones->addWidget(m_pBotonNext = new QPushButton);
    m_pLayoutBotones->addSpacing(12);
    m_pLayoutBotones->addWidget(m_pBotonCancel = new QPushButton(tr("&Cancelar")));
    layout->addLayout(m_pLayoutBotones);

    m_pBotonNext->setDefault(true);
    m_pBotonBack->setAutoDefault(false);
    m_pBotonCancel->setAutoDefault(false);
    connect(m_pBotonBack, &QPushButton::clicked, this, [this] { backButtonClicked(); });
    connect(m_pBotonNext, &QPushButton::clicked, this, [this] { nextButtonClicked(); });
    connect(m_pBotonCancel, &QPushButton::clicked, this, &QDialog::reject);
    SetDefaultTextoBotonNext();
}

void ZCBaseWizard::SetTextoHeaderBox(const QString& texto)
{
    m_pHeaderBox->SetTexto(texto);
    if (windowTitle().isEmpty())
        setWindowTitle(texto);
}

void ZCBaseWizard::SetTextoBotonNext(const QString& texto) { m_pBotonNext->setText(texto); }

void ZCBaseWizard::SetDefaultTextoBotonNext() { m_pBotonNext->setText(m_ultima ? tr("&Finalizar") : tr("&Siguiente")); }

void ZCBaseWizard::SetVisibleBotonBack(bool visible) { m_pBotonBack->setVisible(visible); }
void ZCBaseWizard::SetVisibleBotonNext(bool visible) { m_pBotonNext->setVisible(visible); }
void ZCBaseWizard::SetVisibleBotonCancel(bool visible) { m_pBotonCancel->setVisible(visible); }
void ZCBaseWizard::setButtonEnabled(bool enabled) { m_pBotonNext->setEnabled(enabled); }

void ZCBaseWizard::MuestraPagina(QWidget* pagina)
{
    if (m_pPila->indexOf(pagina) < 0)
        m_pPila->addWidget(pagina);
    m_pPila->setCurrentWidget(pagina);

    for (QWidget* widget = pagina->nextInFocusChain(); widget != pagina; widget = widget->nextInFocusChain()) {
        if (pagina->isAncestorOf(widget) && widget->isEnabled() && !widget->isHidden() &&
            (widget->focusPolicy() & Qt::TabFocus)) {
            widget->setFocus(Qt::TabFocusReason);
            return;
        }
    }
    m_pBotonNext->setFocus(Qt::TabFocusReason);
}

void ZCBaseWizard::ActualizaBotones(bool hayAnterior, bool ultima)
{
    m_pBotonBack->setEnabled(hayAnterior);
    if (ultima)
        m_pBotonNext->show();
    if (ultima != m_ultima) {
        m_ultima = ultima;
        SetDefaultTextoBotonNext();
    }
}
