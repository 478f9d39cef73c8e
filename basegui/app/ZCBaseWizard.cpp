#include "basegui/app/ZCBaseWizard.h"

#include "basegui/app/ZCHeaderBox.h"
#include "basegui/drawing/ZCTonos.h"

#include <QFrame>
#include <QHBoxLayout>
#include <QPushButton>
#include <QStackedWidget>
#include <QVBoxLayout>

ZCBaseWizard::ZCBaseWizard(QWidget* pParent, const QString& szTitulo, const QString& szTextoHeader)
    : ZCDialog(szTitulo, pParent, QString(), Qt::Dialog | Qt::WindowTitleHint | Qt::WindowCloseButtonHint)
{
    EnableGradientHeader(szTextoHeader, QString());
    QVBoxLayout* pLayout = AseguraMainLayout();
    pLayout->addWidget(m_pPila = new QStackedWidget, 1);

    auto* pLinea = new QFrame;
    pLinea->setFrameStyle(QFrame::HLine | QFrame::Plain);
    QPalette paleta = palette();
    paleta.setColor(QPalette::WindowText, ZCTonos::Linea(paleta));
    pLinea->setPalette(paleta);
    pLayout->addWidget(pLinea);

    m_pLayoutBotones = new QHBoxLayout;
    m_pLayoutBotones->addStretch();
    m_pLayoutBotones->addWidget(m_pBotonBack = new QPushButton(tr("&Atrás")));
    m_pLayoutBotones->addWidget(m_pBotonNext = new QPushButton);
    m_pLayoutBotones->addSpacing(12);
    m_pLayoutBotones->addWidget(m_pBotonCancel = new QPushButton(tr("&Cancelar")));
    pLayout->addLayout(m_pLayoutBotones);

    m_pBotonNext->setDefault(true);
    m_pBotonBack->setAutoDefault(false);
    m_pBotonCancel->setAutoDefault(false);
    connect(m_pBotonBack, &QPushButton::clicked, this, [this] { backButtonClicked(); });
    connect(m_pBotonNext, &QPushButton::clicked, this, [this] { nextButtonClicked(); });
    connect(m_pBotonCancel, &QPushButton::clicked, this, &QDialog::reject);
    SetDefaultTextoBotonNext();
}

void ZCBaseWizard::SetTextoHeaderBox(const QString& szTexto)
{
    m_pHeaderBox->SetTexto(szTexto);
    if (windowTitle().isEmpty())
        setWindowTitle(szTexto);
}

void ZCBaseWizard::SetTextoBotonNext(const QString& szTexto) { m_pBotonNext->setText(szTexto); }

void ZCBaseWizard::SetDefaultTextoBotonNext()
{
    m_pBotonNext->setText(m_bUltima ? tr("&Finalizar") : tr("&Siguiente"));
}

void ZCBaseWizard::SetVisibleBotonBack(bool bVisible) { m_pBotonBack->setVisible(bVisible); }
void ZCBaseWizard::SetVisibleBotonNext(bool bVisible) { m_pBotonNext->setVisible(bVisible); }
void ZCBaseWizard::SetVisibleBotonCancel(bool bVisible) { m_pBotonCancel->setVisible(bVisible); }
void ZCBaseWizard::setButtonEnabled(bool bEnabled) { m_pBotonNext->setEnabled(bEnabled); }

void ZCBaseWizard::MuestraPagina(QWidget* pPagina)
{
    if (m_pPila->indexOf(pPagina) < 0)
        m_pPila->addWidget(pPagina);
    m_pPila->setCurrentWidget(pPagina);

    for (QWidget* pWidget = pPagina->nextInFocusChain(); pWidget != pPagina; pWidget = pWidget->nextInFocusChain()) {
        if (pPagina->isAncestorOf(pWidget) && pWidget->isEnabled() && !pWidget->isHidden() &&
            (pWidget->focusPolicy() & Qt::TabFocus)) {
            pWidget->setFocus(Qt::TabFocusReason);
            return;
        }
    }
    m_pBotonNext->setFocus(Qt::TabFocusReason);
}

void ZCBaseWizard::ActualizaBotones(bool bHayAnterior, bool bUltima)
{
    m_pBotonBack->setEnabled(bHayAnterior);
    if (bUltima)
        m_pBotonNext->show();
    if (bUltima != m_bUltima) {
        m_bUltima = bUltima;
        SetDefaultTextoBotonNext();
    }
}
