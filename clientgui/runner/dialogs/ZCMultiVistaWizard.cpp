/*
 * Wraps a multi-page view in a header and a row of buttons, so that the user walks through it page
 * by page. The constructor builds header and buttons; the base's InitProcesador later creates the
 * view and calls PreparaVista, which moves it between them and ties page changes to
 * EnDisableButtons. The buttons ask the view to turn the page, and its alCambiarPagina callback
 * then brings their enabled states up to date.
 */
#include "clientgui/runner/dialogs/ZCMultiVistaWizard.h"

#include "basegui/app/ZCHeaderBox.h"
#include "clientgui/runner/VistaDePaginas.h"
#include "clientgui/runner/ZCPVControl.h"

#include <QHBoxLayout>
#include <QPushButton>
#include <QStyle>

// The false given to ZCPVCDlg leaves out its own "Cerrar" row, since this dialog has its own
// buttons.
ZCMultiVistaWizard::ZCMultiVistaWizard(QWidget* padre)
    : ZCPVCDlg(padre, false), m_cabecera(new ZCHeaderBox(Qt::white, QColor(66, 66, 66), {}, 1.6, {}, false, this))
{
    layout()->addWidget(m_cabecera);
    const auto boton = [this](const QString& texto) {
        auto* nuevo = new QPushButton(texto, this);
        // Return belongs to the list: it chooses the record.
        nuevo->setAutoDefault(false);
        return nuevo;
    };
    auto* cancelar = boton(tr("Cancelar"));
    m_atras = boton(tr("< &Retroceder"));
    m_siguiente = boton(tr("Siguiente >"));
    m_finalizar = boton(tr("&Finalizar"));
    connect(cancelar, &QPushButton::clicked, this, &ZCMultiVistaWizard::reject);
    connect(m_atras, &QPushButton::clicked, this, &ZCMultiVistaWizard::backButtonClicked);
    connect(m_siguiente, &QPushButton::clicked, this, &ZCMultiVistaWizard::nextButtonClicked);
    connect(m_finalizar, &QPushButton::clicked, this, &ZCMultiVistaWizard::accept);
    auto* botones = new QHBoxLayout;
    const auto margen = [this](QStyle::PixelMetric cual) { return style()->pixelMetric(cual, nullptr, this); };
    botones->setContentsMargins(margen(QStyle::PM_LayoutLeftMargin), margen(QStyle::PM_LayoutTopMargin),
                                margen(QStyle::PM_LayoutRightMargin), margen(QStyle::PM_LayoutBottomMargin));
    botones->addStretch();
    for (QPushButton* uno : {cancelar, m_atras, m_siguiente, m_finalizar})
        botones->addWidget(uno);
    // The cast relies on ZCPVCDlg having made a QVBoxLayout; the plain QLayout that layout()
    // returns has no addLayout.
    static_cast<QBoxLayout*>(layout())->addLayout(botones);
}

// Null before InitProcesador and for a view of another class, so callers test the result.
VistaDePaginas* ZCMultiVistaWizard::GetPaginas() const { return dynamic_cast<VistaDePaginas*>(GetPVC()); }

void ZCMultiVistaWizard::PreparaVista(ZCPVControl* vista)
{
    m_cabecera->SetTexto(windowTitle());
    // Between header and buttons.
    auto* colocados = static_cast<QBoxLayout*>(layout());
    // InitProcesador has already appended the view, below the buttons. Index 1 puts it after the
    // header at 0, and stretch 1 gives it the spare height.
    colocados->removeWidget(vista);
    colocados->insertWidget(1, vista, 1);
    if (VistaDePaginas* paginas = GetPaginas())
        paginas->alCambiarPagina = [this] { EnDisableButtons(); };
}

void ZCMultiVistaWizard::showEvent(QShowEvent* evento)
{
    ZCPVCDlg::showEvent(evento);
    if (GetPVC())
        GetPVC()->setFocus(); // the buttons were there first
    EnDisableButtons();
}

void ZCMultiVistaWizard::EnDisableButtons()
{
    const VistaDePaginas* paginas = GetPaginas();
    // With no pages this is false, which also keeps the two tests of isLastPage() below from
    // following a null pointer. On page 2 of 3 with a record chosen, back and next are enabled and
    // finish is not.
    const bool elegida = paginas && paginas->hayItemSelectEnCurrentPage();
    m_atras->setEnabled(paginas && !paginas->isFirstPage());
    m_siguiente->setEnabled(elegida && !paginas->isLastPage());
    m_finalizar->setEnabled(elegida && paginas->isLastPage());
}

void ZCMultiVistaWizard::backButtonClicked()
{
    if (VistaDePaginas* paginas = GetPaginas())
        paginas->prevPage();
}

void ZCMultiVistaWizard::nextButtonClicked()
{
    if (VistaDePaginas* paginas = GetPaginas())
        paginas->nextPage();
}

void ZCMultiVistaWizard::accept()
{
    // Asking the view may end with this dialog deleted, so vive is tested after PuedeCerrarse()
    // and before the base is called.
    const QPointer<ZCMultiVistaWizard> vive(this);
    if ((!GetPVC() || GetPVC()->PuedeCerrarse()) && vive)
        ZCPVCDlg::accept();
}

#include "moc_ZCMultiVistaWizard.cpp"
