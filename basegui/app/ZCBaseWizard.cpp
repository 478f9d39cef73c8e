/*
 * Builds the window that wizards share and keeps its buttons in step with the page shown. A
 * derived class decides what Back and Next do, keeps the way gone in `m_paginas`, and calls
 * `MuestraPagina` and `ActualizaBotones` when the page changes. `m_ultima` remembers whether Next
 * stands for Finish, so that its text is replaced only when that changes.
 */
#include "basegui/app/ZCBaseWizard.h"

#include "basegui/app/ZCHeaderBox.h"
#include "basegui/drawing/ZCTonos.h"

#include <QFrame>
#include <QHBoxLayout>
#include <QPushButton>
#include <QStackedWidget>
#include <QVBoxLayout>

namespace {

/// Turns one page for a double click, too: the second half is not meant for the page that the first has opened, and
/// leaves the keyboard there.
class BotonDePagina : public QPushButton
{
public:
    BotonDePagina(const QString& texto, const QStackedWidget* pila) : QPushButton(texto), m_pila(pila) {}

protected:
    // The base class is not called, so the second press does not push the button down and its
    // release makes no second click.
    void mouseDoubleClickEvent(QMouseEvent*) override
    {
        // The click has drawn the focus to the button; it goes back to the widget that the page
        // remembers as its last focused one.
        const QWidget* pagina = m_pila->currentWidget();
        if (QWidget* campo = pagina ? pagina->focusWidget() : nullptr)
            campo->setFocus(Qt::TabFocusReason);
    }

private:
    const QStackedWidget* m_pila;
};

} // namespace

ZCBaseWizard::ZCBaseWizard(QWidget* parent, const QString& titulo, const QString& textoHeader)
    : ZCDialog(titulo, parent, QString(), Qt::Dialog | Qt::WindowTitleHint | Qt::WindowCloseButtonHint)
{
    // Creates `m_headerBox`, which `SetTextoHeaderBox` uses without a check.
    EnableGradientHeader(textoHeader, QString());
    QVBoxLayout* layout = AseguraMainLayout();
    // The stretch gives the pages all spare height. The stack must exist before the two page
    // buttons, which keep a pointer to it.
    layout->addWidget(m_pila = new QStackedWidget, 1);

    auto* linea = new QFrame;
    linea->setFrameStyle(QFrame::HLine | QFrame::Plain);
    QPalette paleta = palette();
    paleta.setColor(QPalette::WindowText, ZCTonos::Linea(paleta));
    linea->setPalette(paleta);
    layout->addWidget(linea);

    // This is the base dialog's member: once it is set, `AddBotonesAceptarCancelar` adds nothing.
    m_pLayoutBotones = new QHBoxLayout;
    m_pLayoutBotones->addStretch();
    m_pLayoutBotones->addWidget(m_botonBack = new BotonDePagina(tr("&Atrás"), m_pila));
    m_pLayoutBotones->addWidget(m_botonNext = new BotonDePagina({}, m_pila));
    m_pLayoutBotones->addSpacing(12);
    m_pLayoutBotones->addWidget(m_botonCancel = new QPushButton(tr("&Cancelar")));
    layout->addLayout(m_pLayoutBotones);

    m_botonNext->setDefault(true);
    // A button with auto default would take Enter over from Next as soon as it had the focus.
    m_botonBack->setAutoDefault(false);
    m_botonCancel->setAutoDefault(false);
    connect(m_botonBack, &QPushButton::clicked, this, [this] { backButtonClicked(); });
    connect(m_botonNext, &QPushButton::clicked, this, [this] { nextButtonClicked(); });
    connect(m_botonCancel, &QPushButton::clicked, this, &QDialog::reject);
    SetDefaultTextoBotonNext();
}

void ZCBaseWizard::SetTextoHeaderBox(const QString& texto)
{
    m_headerBox->SetTexto(texto);
    // A window without a title takes its first header text as one; later texts leave that title
    // alone.
    if (windowTitle().isEmpty())
        setWindowTitle(texto);
}

void ZCBaseWizard::SetTextoBotonNext(const QString& texto) { m_botonNext->setText(texto); }

void ZCBaseWizard::SetDefaultTextoBotonNext() { m_botonNext->setText(m_ultima ? tr("&Finalizar") : tr("&Siguiente")); }

void ZCBaseWizard::SetVisibleBotonBack(bool visible) { m_botonBack->setVisible(visible); }
void ZCBaseWizard::SetVisibleBotonNext(bool visible) { m_botonNext->setVisible(visible); }
void ZCBaseWizard::SetVisibleBotonCancel(bool visible) { m_botonCancel->setVisible(visible); }
void ZCBaseWizard::setButtonEnabled(bool enabled) { m_botonNext->setEnabled(enabled); }

void ZCBaseWizard::MuestraPagina(QWidget* pagina)
{
    // A page joins the stack once, though it may be shown many times.
    if (m_pila->indexOf(pagina) < 0)
        m_pila->addWidget(pagina);
    m_pila->setCurrentWidget(pagina);

    // The focus chain is a ring through the whole window, so widgets outside the page are skipped
    // and the loop ends when it is back at the page. `isHidden` is asked and not `isVisible`, as
    // nothing is visible yet while the dialog has not been shown.
    for (QWidget* widget = pagina->nextInFocusChain(); widget != pagina; widget = widget->nextInFocusChain()) {
        if (pagina->isAncestorOf(widget) && widget->isEnabled() && !widget->isHidden() &&
            (widget->focusPolicy() & Qt::TabFocus)) {
            widget->setFocus(Qt::TabFocusReason);
            return;
        }
    }
    // A page with nothing to fill in leaves the keyboard on Next, ready for Enter.
    m_botonNext->setFocus(Qt::TabFocusReason);
}

// On the first page Escape may still close the wizard; from the second on
// `ZCDialog::keyPressEvent` holds it back, unless Cancel is hidden.
bool ZCBaseWizard::HayTrabajo() const { return m_paginas.size() > 1 && !m_botonCancel->isHidden(); }

void ZCBaseWizard::ActualizaBotones(bool hayAnterior, bool ultima)
{
    m_botonBack->setEnabled(hayAnterior);
    // Next may have been hidden for an earlier page, but the last one needs it to finish.
    if (ultima)
        m_botonNext->show();
    // Comparing first lets a text from `SetTextoBotonNext` outlive the many calls that change
    // nothing.
    if (ultima != m_ultima) {
        m_ultima = ultima;
        SetDefaultTextoBotonNext();
    }
}
