/*
 * Carries out the instructions with which a running process shows the user a form, a grid or a
 * picture editor. An executor takes its parameters by number from the ZCPaso, opens the dialog on
 * a new or duplicated processor, and passes on to the process only what was accepted or chosen.
 * The table at the end ties each function to its instruction code and to the kind of processor it
 * works on, which has to fit its use of paso.ficha() or paso.lista().
 */
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/MotivoRechazo.h"
#include "core/kinds/LoQueHace.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/process/LlamadaProceso.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/image/ZCImageEditorDlg.h"

#include <QApplication>
#include <QPointer>
#include <QSet>

#include <algorithm>

// Instructions that have the user fill in or choose a record.

namespace {

const ZCMapObjeto* Formulario(const ZCPaso& paso, int n)
{
    // Null both when there is no user interface and when the parameter names no form, so the
    // callers need one test for the two cases.
    return paso.procesador.HayInterfaz() ? GetEstibador()->GetObjeto(moFormulario, paso.ref(n)) : nullptr;
}

void AltaFichaMaestroFormulario(ZCPaso& paso)
{
    ZCFicha& ficha = *paso.ficha().GetFicha();
    const ZCMapObjeto* formulario = Formulario(paso, 2);
    const int enlace = ficha.GetRegistro()->GetDiseno().PosicionCampo(paso.id(1));
    // A field that the table does not have gives a negative position, and then no master is asked
    // for. The master at hand serves to make a processor for the right table.
    const ZCFicha* maestro = enlace >= 0 ? ficha.GetFichaMaestro(paso.id(1)) : nullptr;
    std::unique_ptr<ZCProcesadorFicha> nuevo(formulario && maestro ? paso.procesador.CrearProcesadorFicha(maestro)
                                                                   : nullptr);
    if (!nuevo)
        return;
    // Resets the contents before the form opens, so that it starts as a new record and not with
    // the values of the master linked now.
    nuevo->GetFicha()->InitContenidos();
    nuevo->InitObjetoMain(formulario);
    paso.procesador.ControlTransaccion();
    if (!DaDeAltaEnFormulario(*nuevo, paso.procesador, paso.principal().m_pParentWidget))
        return;
    // The link is set only after the form has added the record, and before the block runs, which
    // can thus already count on it.
    ficha.SetMaestro(enlace, nuevo->GetFicha());
    // The form was the main object just for the dialog. It is taken off before the processor is
    // handed over to the block, which is given ownership by the release below.
    nuevo->InitObjetoMain(nullptr);
    paso.ejecutaBloqueEnHijo(nuevo.release());
}

/// Whether the process adds the record in memory for which a line asks. `cambia`: the fields that it writes behind
/// that.
bool VaAAnadirse(const ZCPaso& paso, QSet<ZCIdentificadorPrimario>& cambia)
{
    // The name under which the process holds this very record in memory, found by comparing
    // pointers. It stays empty if the record is not among them; if it has several names, the last
    // one met is used.
    QString nombre;
    for (auto i = paso.procesador.GetIteratorFichasMemoria(); i.hasNext();)
        if (i.next().value() == paso.ficha().GetFicha())
            nombre = i.key();
    return SeAnadeDetras(paso.GetInstruccion(), nombre, paso.texto(2), cambia);
}

/// Whether another record keeps a new one out, which is told. A taken code does not: many add what may be there.
bool SeRepite(ZCFicha& ficha, const QSet<ZCIdentificadorPrimario>& cambia)
{
    QList<ZCMapObjeto*> indices;
    ficha.ExisteEnIndicesClaveUnica(indices);
    const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
    const bool repetida = std::any_of(indices.cbegin(), indices.cend(), [&](const ZCMapObjeto* indice) {
        const int k = diseno.PosicionIndice(indice->GetIdentificador());
        const QVector<ZCDisenoParte>& partes = diseno.BuscaIndice(k)->partes;
        // An index counts only if its key is already final. If a unique index has the parts NAME
        // and YEAR, and the process writes YEAR after the form, the key seen now is not the one
        // that will be stored, and the index is passed over. Parts without a field are not looked
        // up in `cambia`.
        return k != diseno.GetIndiceCodigo() &&
               std::none_of(partes.cbegin(), partes.cend(), [&](const ZCDisenoParte& parte) {
                   return parte.campo >= 0 && cambia.contains(diseno.GetCampo(parte.campo).id);
               });
    });
    if (repetida)
        GetGestorMensajes()->Send(MotivoRechazo(ErrorZatp::errorKeyYaExiste, ficha).frase, ZCGestorMensajes::Aviso);
    return repetida;
}

void PedirFormulario(ZCPaso& paso)
{
    const ZCMapObjeto* formulario = Formulario(paso, 1);
    // The user works on a duplicate. The record of the process changes only through CopyFrom after
    // acceptance, so leaving the form costs it nothing.
    const std::unique_ptr<ZCProcesador> copia(formulario ? paso.procesador.DuplicarProcesador() : nullptr);
    bool aceptado = false;
    if (auto* pedida = qobject_cast<ZCProcesadorFicha*>(copia.get())) {
        ZCFicha& ficha = *paso.ficha().GetFicha();
        // A record without a number has not been stored yet.
        const bool nueva = !ficha.GetRegistro()->GetDir();
        QSet<ZCIdentificadorPrimario> cambia;
        const bool seAnade = nueva && VaAAnadirse(paso, cambia);
        pedida->InitObjetoMain(formulario);
        const EnDialogo dialogo(paso.procesador);
        const LlamadaProceso llamada(paso.procesador, *pedida);
        // The function passed last judges the record as filled in. It says no only if the process
        // is going to add the record and SeRepite finds a unique key taken; an existing record, or
        // one that is not added, passes unchecked.
        aceptado = PideFicha(paso.procesador, pedida, paso.principal().m_pParentWidget,
                             [&] { return !seAnade || !SeRepite(*pedida->GetFicha(), cambia); });
        if (aceptado)
            ficha.CopyFrom(pedida->GetFicha());
        // What was typed into a new record is so far only in memory, so it is noted as pending. A
        // record that already has a number is not.
        if (aceptado && nueva)
            PerdidasDeRun::AnotaEsperada(ficha);
    }
    // Written on every path, so without an interface or a form the process reads false.
    paso.escribe(2, aceptado);
}

void ModificarFichaSeleccionadaFormulario(ZCPaso& paso)
{
    const ZCMapObjeto* formulario = Formulario(paso, 1);
    const zdir n = paso.lista().GetDirSeleccionado();
    bool aceptado = false;
    if (formulario && n) {
        // The transaction has to exist before the record is read, because LockLeer takes the lock
        // in its name. The lock comes before the form, so the user edits what was read under it.
        const unsigned int trn = paso.procesador.ControlTransaccion();
        const std::unique_ptr<ZCProcesadorFicha> ficha(paso.lista().CrearProcesadorFichaMismaTabla());
        // A selected record that is no longer there opens no form, and the answer is false.
        if (ficha && LeeSiExiste([&] { return ficha->GetFicha()->LockLeer(n, trn); })) {
            ficha->InitObjetoMain(formulario);
            const EnDialogo dialogo(paso.procesador);
            const LlamadaProceso llamada(paso.procesador, *ficha);
            aceptado = LanzarObjetoPVC(ficha.get(), paso.principal().m_pParentWidget);
        }
    }
    paso.escribe(2, aceptado);
}

/// The record that the user chooses in a grid; 0 when he leaves it.
zdir EligeFicha(ZCPaso& paso, const ZCMapObjeto* rejilla)
{
    // The grid gets a duplicate, which is freed on return. Only the number of the chosen record
    // leaves this function, and the list of the process keeps its own state.
    const std::unique_ptr<ZCProcesador> copia(paso.procesador.DuplicarProcesador());
    auto* lista = qobject_cast<ZCProcesadorLista*>(copia.get());
    if (!lista)
        return 0;
    lista->InitObjetoMain(rejilla);
    const EnDialogo enDialogo(paso.procesador);
    return EligeEnVista(*lista, paso.principal().m_pParentWidget);
}

void SeleccionarFichaDeLista(ZCPaso& paso)
{
    const ZCMapObjeto* rejilla =
        paso.procesador.HayInterfaz() ? GetEstibador()->GetObjeto(moRejilla, paso.ref(1)) : nullptr;
    const zdir n = rejilla ? EligeFicha(paso, rejilla) : 0;
    if (n) {
        const std::unique_ptr<ZCProcesadorFicha> elegida(paso.lista().CrearSubProcesadorFichaMismaTabla());
        paso.lista().TomaLoDeAhora();
        if (elegida && elegida->GetFicha()->Leer(n))
            paso.ejecutaBloque(*elegida);
        // Set after the block, whatever the block did to the position. It also happens when the
        // record could not be read, and the answer below likewise tells that something was chosen,
        // not that the block ran.
        paso.lista().SetPosicion(paso.lista().GetTabladir().LocalizarDir(n));
    }
    paso.escribe(2, n != 0);
}

/// The picture goes into the record at work, which is not stored here.
void EditorDibujo(ZCPaso& paso)
{
    ZCFicha* ficha = paso.ficha().GetFicha();
    // The position -1 stands for no record as well as for an unknown field.
    const int campo = ficha ? ficha->GetRegistro()->GetDiseno().PosicionCampo(paso.id(1)) : -1;
    if (campo < 0 || !paso.procesador.HayInterfaz())
        return;
    const QString titulo = paso.vacio(2) ? QString() : paso.valor(2).GetTexto();
    ZCRegistro* registro = ficha->GetRegistro();
    if (!registro->GetCampoObjeto(paso.id(1))) {
        // Cleared first, so that an error found afterwards comes from this load. A load that fails
        // without an error means that there is no picture yet, and the editor opens empty.
        registro->SetError(ErrorZatp::OK);
        if (!ficha->LoadCampoObjeto(paso.id(1)) && registro->GetError())
            return; // the session has said why
    }
    const ZCCampoObjeto* dibujo = registro->GetCampoObjeto(paso.id(1));
    const QImage guardado = dibujo ? dibujo->GetImage() : QImage();
    // There are contents, yet no image comes out of them. This differs from an empty field, which
    // may be drawn anew.
    if (guardado.isNull() && dibujo && !dibujo->IsEmpty()) {
        // An empty one would take its place.
        GetGestorMensajes()->Send(ZCProcesador::tr("No se puede leer el dibujo de %1").arg(paso.id(1).GetTexto()),
                                  ZCGestorMensajes::Aviso);
        return;
    }
    const EnDialogo enDialogo(paso.procesador);
    // The dialog can be destroyed along with its parent window while exec runs its own event loop.
    // The QPointer is null then, the test below skips the image, and deleting null does nothing.
    const QPointer<ZCImageEditorDlg> dialogo(new ZCImageEditorDlg(QApplication::activeWindow()));
    dialogo->SetImage(guardado);
    if (!titulo.isEmpty())
        dialogo->setWindowTitle(titulo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    // Accepting without having changed anything leaves the field untouched.
    if (aceptado && dialogo && dialogo->IsImagenModified())
        ficha->SetCampo(campo, dialogo->GetImage());
    delete dialogo;
}

const RegistraEjecutores
    formularios({{ejFicha, ciAltaFichaMaestroFormulario, AltaFichaMaestroFormulario},
                 {ejFicha, ciPedirFormulario, PedirFormulario},
                 {ejFicha, ciEditorDibujo, EditorDibujo},
                 {ejLista, ciModificarFichaSeleccionadaFormulario, ModificarFichaSeleccionadaFormulario},
                 {ejLista, ciSeleccionarFichaDeLista, SeleccionarFichaDeLista}});

} // namespace
