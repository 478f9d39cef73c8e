/*
 * Hosts one view in a dialog and turns what the view reports into the dialog's result.
 * InitProcesador creates the view from the processor's main object, places it, connects its
 * signals and starts it last of all. Closing ends in done(), and reject() asks the view before
 * going there. Code of the view can destroy the dialog meanwhile, so these steps watch it through
 * a QPointer. Every dialog is also entered in a shared register, through which all open views are
 * refreshed.
 */
#include "clientgui/runner/dialogs/ZCPVCDlg.h"

#include "basegui/app/ZCVentanas.h"
#include "clientgui/runner/AreaFormulario.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/process/ZCProcesador.h"
#include "core/values/Lectura.h"
#include "devgui/widgets/RetiraVista.h"

#include <QIcon>
#include <QPushButton>
#include <QVBoxLayout>

ZCPVCDlg::ZCPVCDlg(QWidget* padre, bool selector)
    : QDialog(padre, Qt::Dialog | Qt::WindowMaximizeButtonHint), m_selector(selector)
{
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->setSpacing(0);
    // The register holds a bare pointer until the destructor takes it out. Until InitProcesador
    // there is no view, and Recorre skips such a dialog.
    GetGestorPVCDlg()->Add(this);
}

ZCPVControl* ZCPVCDlg::GetPVC() const { return m_pvc; }

ZCPVCDlg::~ZCPVCDlg() { GetGestorPVCDlg()->Remove(this); }

bool ZCPVCDlg::InitProcesador(ZCProcesador* procesador)
{
    const ZCMapObjeto* objeto = procesador->m_pMOMain;
    // Without a main object, or with a type that has no creator, the method returns before it has
    // changed anything.
    const CreadorVista crea = objeto ? GetCreadorVista(objeto->GetTipo()) : nullptr;
    if (!crea)
        return false;
    setWindowTitle(objeto->GetNombre());
    QString icono;
    objeto->GetMapInfoMimeSourceIcos(icono, 0);
    setWindowIcon(QIcon(icono));
    SetStyleHints(objeto);

    // A combo box is always there to choose.
    const bool selector = m_selector || objeto->GetTipo() == moComboBox;
    m_pvc = crea(objeto, this);
    // Only a list type can be a selector: a form in a dialog made with selector = true still gets
    // the "Cerrar" button, but not the selector mode.
    m_pvc->SetSelector(selector && m_pvc->EsTipoLista());
    m_pvc->SetTransaccionPrestada(procesador->GetProcesadorPrincipal()->m_nTransaccion);
    if (m_pvc->GetTipo() == ZCPVControl::DataViewForm)
        layout()->addWidget(new AreaFormulario(m_pvc, this));
    else
        layout()->addWidget(m_pvc);
    // Called with the view in the layout but not started, so that a derived class can move it and
    // set callbacks before the first data arrive.
    PreparaVista(m_pvc);
    setFocusProxy(m_pvc);
    // A grid that is only looked at accepts as well, after the form that the row opens.
    const auto* rejilla = dynamic_cast<VistaDeRejilla*>(m_pvc.data());
    // In selector mode any activation accepts; otherwise only a grid that is not written in line
    // does.
    if (m_pvc->EsSelector() || rejilla)
        connect(m_pvc, &ZCPVControl::activated, this, [this, rejilla] {
            if (m_pvc->EsSelector() || !rejilla->SeEscribeEnLinea())
                accept();
        });
    if (m_selector) {
        constexpr int margen = 9;
        auto* cierra = new QPushButton(tr("Cerrar"));
        cierra->setAutoDefault(false);
        connect(cierra, &QPushButton::clicked, this, &QDialog::reject);
        auto* botones = new QHBoxLayout;
        botones->setContentsMargins(margen, margen, margen, margen);
        botones->addStretch();
        botones->addWidget(cierra);
        static_cast<QVBoxLayout*>(layout())->addLayout(botones);
    }
    // The form is still at work when it says that it has been accepted: the dialog closes afterwards.
    connect(m_pvc, &ZCPVControl::aceptado, this, [this] { m_aceptada = true; });
    // The same signal is connected twice. The direct connection above sets m_aceptada at once,
    // where reject() can see it; this queued one closes once control is back in the event loop. If
    // the dialog has been closed by then, isVisible() stops a second closing.
    connect(
        m_pvc, &ZCPVControl::aceptado, this,
        [this] {
            if (isVisible())
                accept();
        },
        Qt::QueuedConnection);
    // Goes to done() and not to reject(), which would ask the view again after it has already
    // cancelled.
    connect(
        m_pvc, &ZCPVControl::cancelado, this,
        [this] {
            if (isVisible())
                done(Rejected);
        },
        Qt::QueuedConnection);
    return m_pvc->InitProcesador(procesador);
}

void ZCPVCDlg::SetStyleHints(const ZCMapObjeto* objeto)
{
    if (!objeto && m_pvc)
        objeto = m_pvc->GetObjetoMain();
    if (!objeto)
        return;
    Qt::WindowFlags flags = windowFlags() | Qt::CustomizeWindowHint | Qt::Dialog;
    // The styles name what to leave out, so a hint is set when the object lacks the style:
    // eoSinCerrar takes the close button away.
    const auto pon = [&flags, objeto](Qt::WindowType flag, EMIEstiloObjeto sin) {
        flags.setFlag(flag, !objeto->TieneEstilo(sin));
    };
    pon(Qt::WindowTitleHint, eoSinBarraDeTitulo);
    pon(Qt::WindowSystemMenuHint, eoSinMenuDeSistema);
    pon(Qt::WindowMinimizeButtonHint, eoSinMinimizar);
    pon(Qt::WindowMaximizeButtonHint, eoSinMaximizar);
    pon(Qt::WindowCloseButtonHint, eoSinCerrar);
    // Qt hides a visible window when its flags change, so this belongs before the dialog is shown,
    // as in InitProcesador.
    setWindowFlags(flags);
}

void ZCPVCDlg::setVisible(bool visible)
{
    // WA_Resized is set by any explicit resize, including this one. A size given beforehand is
    // thus kept, and so is the current one when the dialog is shown again.
    if (visible && !testAttribute(Qt::WA_Resized) && m_pvc && m_pvc->GetTipo() == ZCPVControl::DataViewForm)
        resize(CabeEnPantalla(this, sizeHint()));
    QDialog::setVisible(visible);
}

int ZCPVCDlg::exec()
{
    // Has to be set before QDialog::exec(), which returns only when the dialog has closed.
    setProperty(propiedadNivel, NivelDeSucesos() + 1);
    return QDialog::exec();
}

void ZCPVCDlg::reject()
{
    // m_aceptada is cleared so that only an acceptance during this call counts. If PuedeCerrarse()
    // saves the form, aceptado sets it again and the result is Accepted. When CancelaConBoton()
    // returns true, the dialog is not closed here.
    const QPointer<ZCPVCDlg> vive(this);
    m_aceptada = false;
    if (m_pvc && m_pvc->CancelaConBoton())
        return;
    if (!vive || (m_pvc && !m_pvc->PuedeCerrarse()) || !vive)
        return;
    // What was typed may have been saved now.
    done(m_aceptada ? Accepted : Rejected);
}

void ZCPVCDlg::done(int resultado)
{
    // Accepting comes through here as well. A handler of sgOnClose that closes the dialog again
    // returns at this test, and the outer call finishes with its own result. After the signal vive
    // is checked before any member is touched.
    if (m_cerrando)
        return;
    const QPointer<ZCPVCDlg> vive(this);
    m_cerrando = true;
    if (m_pvc && isVisible())
        emit m_pvc->signalPVC(sgOnClose, m_pvc->GetWidgetMain());
    if (!vive)
        return;
    m_cerrando = false;
    QDialog::done(resultado);
}

ZCGestorPVCDlg* GetGestorPVCDlg()
{
    static ZCGestorPVCDlg gestor;
    return &gestor;
}

void ZCGestorPVCDlg::Add(ZCPVCDlg* dialogo) { m_dialogos.append(dialogo); }

void ZCGestorPVCDlg::Remove(ZCPVCDlg* dialogo) { m_dialogos.removeOne(dialogo); }

template<class F>
void ZCGestorPVCDlg::Recorre(F vista)
{
    // A view that is refreshed may open and close dialogs.
    QList<QPointer<ZCPVControl>> vistas;
    for (const ZCPVCDlg* dialogo : qAsConst(m_dialogos))
        vistas.append(dialogo->GetPVC());
    // The QPointers turn null for views deleted by an earlier refresh, and those are skipped.
    // Dialogs opened during the round are not visited.
    for (const QPointer<ZCPVControl>& una : qAsConst(vistas)) {
        if (una)
            vista(una.data());
    }
}

void ZCGestorPVCDlg::RefrescarAll()
{
    Recorre([](ZCPVControl* vista) { vista->Refrescar(); });
}

void ZCGestorPVCDlg::RefrescarVariableGlobal(const ZCIdentificadorPrimario& variable)
{
    Recorre([&variable](ZCPVControl* vista) { vista->RefrescarVariableGlobal(variable); });
}

#include "moc_ZCPVCDlg.cpp"
