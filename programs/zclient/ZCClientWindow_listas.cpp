/*
 * Makes new lists from the one in use: selections, parts, duplicates, other viewers, and the
 * records reached through links or schemas. GetListaPara finds the list that a command means, and
 * EjecutaComandoDeLista and NavegaPorEsquema work on a copy of what it shows. The processors that
 * come out of the commands go through AbreLista, which owns them until a view takes them over;
 * those of a schema are opened by NavegaPorEsquema itself. A Lectura has to exist before the
 * reading that it is asked about, so its place among the lines matters.
 */
#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/OrdenesDeLista.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/ZCEsquemaRunDlg.h"
#include "clientgui/runner/dialogs/ZCNaveganteDlg.h"
#include "clientgui/session/ClienteRun.h"
#include "core/formula/TextosFormula.h"
#include "core/kinds/Esquema.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/explorer/choosers/ZCListaMapObjetosDlg.h"
#include "devgui/explorer/choosers/ZCListaMapObjetosModel.h"
#include "devgui/pickers/ZCDlgSubObjetos.h"
#include "devgui/pickers/ZCSubObjetosModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QApplication>
#include <QInputDialog>
#include <QMessageBox>

#include <algorithm>
#include <memory>

// New lists out of the one that is being looked at, each in a view of its own. None comes from what could not be read:
// the session has told of that.

namespace {

/// What shows a list of that table, other than it is shown now, by name.
QList<const ZCMapObjeto*> BuscaVisores(const ZCMapObjeto* tabla, const ZCMapObjeto* actual)
{
    QList<const ZCMapObjeto*> visores;
    const QList<ZCMapCaja*> cajas = GetEstibador()->GetCajasAplicacion();
    // Each box is asked for what has a list of the table as its origin. Private objects are left
    // out, and so are types for which no view can be created.
    for (const ZCMapCaja* caja : cajas) {
        QList<const ZCMapObjeto*> objetos;
        caja->GetObjetosSegunOrigen(odLista, tabla->GetFullID(), objetos);
        for (const ZCMapObjeto* objeto : qAsConst(objetos))
            if (objeto != actual && !objeto->TieneEstilo(eoPrivado) && GetCreadorVista(objeto->GetTipo()))
                visores.append(objeto);
    }
    // Sorted at the end, over all boxes together, as they are gathered box by box.
    std::sort(visores.begin(), visores.end(),
              [](const ZCMapObjeto* a, const ZCMapObjeto* b) { return MenorEnOrden(a->GetNombre(), b->GetNombre()); });
    return visores;
}

/// Empty when the user gives up.
ZCIdentificadorPrimario EligeCampo(const ZCMapObjeto* tabla, const QString& titulo, QWidget* padre)
{
    ZCDlgSubObjetos dialogo(tabla, moCampo, 0, 0, 0, 0, ZCSubObjetosModel::SoloNombre, padre);
    dialogo.SetTitulo(titulo, true);
    return dialogo.exec() == QDialog::Accepted ? dialogo.IdSubObjetoSeleccionado : ZCIdentificadorPrimario();
}

} // namespace

// Takes over the processor in every case, also when no view comes of it. Null is allowed and opens
// nothing, so callers can pass on a result without testing it. The view in origen only tells which
// transaction is running.
void ZCClientWindow::AbreLista(ZCProcesadorLista* lista, const ZCMapObjeto* visor, const QString& titulo,
                               ZCPVControl& origen)
{
    std::unique_ptr<ZCProcesadorLista> suya(lista);
    if (!suya)
        return;
    suya->InitObjetoMain(visor);
    // In the transaction of a form, records are locked for all other views.
    if (const unsigned int trn = origen.GetTransaccionEnCurso(); trn || QApplication::activeModalWidget()) {
        // This is 0 when a modal widget is open but the view has no transaction.
        suya->m_nTransaccion = trn;
        // The processor stays owned here and is deleted when this method returns, unlike that of a
        // view of the window, which keeps it.
        LanzarObjetoPVC(suya.get(), Encima());
    } else if (addNewViewPVC(suya.get(), titulo.isEmpty() ? nullptr : &titulo)) {
        // Only a view that was really opened takes the processor. If it was not, the unique_ptr
        // deletes it.
        suya.release();
    }
}

// The list that goes with the origin comes first, then that of the view in use. Null when neither
// has one, or when what is found is not a ZCPVControlLista.
ZCPVControlLista* ZCClientWindow::GetListaPara(ZCPVControl* origen) const
{
    ZCPVControl* lista = origen ? origen->GetListaDeOrdenes() : nullptr;
    // An origin in a modal window gets no substitute: its command must not reach a list that
    // stands behind the dialog.
    if (ZCPVControl* vista = lista || (origen && origen->GetVentanaModal()) ? nullptr : GetVistaEnUso())
        lista = vista->GetListaDeOrdenes();
    return qobject_cast<ZCPVControlLista*>(lista);
}

void ZCClientWindow::DiQueFaltaLista(EMIComandoAction nComando)
{
    DiQueFalta(tr("«%1» trabaja con una lista. Ábrala antes, o pulse en ella si hay varias.")
                   .arg(GetDescripcionComandoAction(nComando)));
}

// Runs each time the navigation menu is about to show, since the schemas depend on the table of
// the list in use. With no list, the menu is left with its fixed entries.
void ZCClientWindow::PonEsquemas(ZCMenuListas* menu)
{
    // The actions are noted first, to see which ones the menu has lost after RemoveActionsExtra.
    // Those are deleted, or they would pile up with each opening of the menu.
    const QList<QAction*> antes = menu->actions();
    menu->RemoveActionsExtra();
    for (QAction* accion : antes)
        if (!menu->actions().contains(accion))
            accion->deleteLater();
    const ZCPVControlLista* vista = GetListaPara(nullptr);
    const ZCProcesadorLista* lista = vista ? vista->GetLista() : nullptr;
    if (!lista || !lista->GetTabla())
        return;
    QList<const ZCMapObjeto*> esquemas;
    GetAllEsquemasConNodoTabla(lista->GetTabla(), true, esquemas);
    if (!esquemas.isEmpty())
        menu->addSeparator();
    for (const ZCMapObjeto* esquema : qAsConst(esquemas)) {
        QIcon icono;
        GetIconoEsquema(esquema, icono);
        // The entry keeps the identifier and not the pointer, and NavegaPorEsquema looks the
        // schema up again when it is chosen.
        menu->addAction(icono.isNull() ? GetGestorRecursos()->GetIcono(moEsquema) : icono, esquema->GetNombre(), this,
                        [this, id = esquema->GetFullID()] { NavegaPorEsquema(id); });
    }
}

// Schema and list are both looked up anew, and nothing happens if either is gone.
void ZCClientWindow::NavegaPorEsquema(const ZCIdentificadorRef& id)
{
    const ZCMapObjeto* esquema = GetEstibador()->GetObjeto(moEsquema, id);
    ZCPVControlLista* vista = GetListaPara(nullptr);
    if (!esquema || !vista || !vista->GetLista())
        return;
    Puerta([&] {
        // Declared before the dialog, which works on this copy, so that it is destroyed after it.
        const std::unique_ptr<ZCProcesador> mostrada = CopiaMostrada(*vista->GetLista());
        ZCEsquemaRunDlg dialogo(esquema, static_cast<ZCProcesadorLista*>(mostrada.get()), this);
        if (dialogo.exec() != QDialog::Accepted)
            return;
        // Made after the dialog has closed and before RunSenda, so that it is asked about the
        // reading along the path.
        const Lectura lectura;
        std::unique_ptr<ZCProcesadorLista> alcanzada(dialogo.RunSenda());
        const QString titulo = dialogo.CalculaNombreSenda(dialogo.GetSenda());
        if (lectura.Completa() && alcanzada && addNewViewPVC(alcanzada.get(), &titulo))
            alcanzada.release();
    });
}

// Follows a link from the list to its masters or its plurals. The copy in lista is what is read
// from, while vista is handed to AbreLista as the origin.
void ZCClientWindow::Navega(EMIComandoAction nComando, ZCPVControlLista& vista, ZCProcesadorLista& lista)
{
    // Below zero when no record is chosen. Only the plurals of one record need it, and this check
    // is what allows the conversions to unsigned further down.
    const int posicion = lista.GetPosicion();
    if (nComando == accNavegarPluralesDeUno && posicion < 0) {
        DiQueFalta(tr("Elija antes la ficha cuyos plurales quiere ver."));
        return;
    }
    const ZCNaveganteDlg::EModo modo = nComando == accNavegarMaestros        ? ZCNaveganteDlg::Maestros
                                       : nComando == accNavegarPluralesDeUno ? ZCNaveganteDlg::PluralesDeUno
                                                                             : ZCNaveganteDlg::PluralesDeTodos;
    ZCNaveganteDlg dialogo(modo, m_cliente->GetRaiz()->GetInstancia()->m_caja, lista.GetTabla(), Encima());
    // Already empty before the dialog is shown when the table has no link of this kind.
    if (dialogo.GetEnlace().IsEmpty()) {
        DiQueFalta((modo == ZCNaveganteDlg::Maestros ? tr("Desde «%1» no se llega a ningún maestro.")
                                                     : tr("«%1» no tiene plurales."))
                       .arg(lista.GetTabla()->GetNombre()));
        return;
    }
    // With a single path there is nothing to ask, and the dialog is used without being shown. A
    // view to open the result in is needed in both cases.
    if ((!dialogo.HayUnSoloCamino() && dialogo.exec() != QDialog::Accepted) || !dialogo.GetVista())
        return;
    const ZCIdentificadorPrimario enlace = dialogo.GetEnlace();
    const Lectura lectura;
    // One call for each mode: the masters of the list, the plurals of the record at posicion, or
    // those of all records.
    std::unique_ptr<ZCProcesadorLista> cargada(modo == ZCNaveganteDlg::Maestros ? lista.CargarMaestros(enlace, true)
                                               : modo == ZCNaveganteDlg::PluralesDeUno
                                                   ? lista.CargarHistorico(unsigned(posicion), enlace, false)
                                                   : lista.CargarHistoricoTodos(enlace, false, true));
    // The list of one record alone would look like that of all.
    const bool deUna =
        modo == ZCNaveganteDlg::PluralesDeUno && lista.LeerFicha(lista.GetTabladir().at(unsigned(posicion)));
    // Stays empty for masters and for the plurals of all, and also if the record cannot be read.
    // AbreLista then gives no title to the view.
    const QString deQuien = deUna ? IdentificaFicha(*lista.GetFicha()->GetRegistro()) : QString();
    // The record read for the title comes before this question too. If the answer is no, cargada
    // still owns the list and deletes it.
    if (lectura.Completa())
        AbreLista(cargada.release(), dialogo.GetVista(), deQuien, vista);
}

// EjecutaComando sends here what it does not handle itself. A command that the switch does not
// know does nothing, but it still needs a list with records to get that far.
void ZCClientWindow::EjecutaComandoDeLista(EMIComandoAction nComando, ZCPVControl* origen)
{
    ZCPVControlLista* vista = GetListaPara(origen);
    if (!vista || !vista->GetLista() || !vista->GetLista()->GetTabla()) {
        DiQueFaltaLista(nComando);
        return;
    }
    // The commands read from a copy of what is shown. Selecting and splitting are asked of the
    // view itself.
    const std::unique_ptr<ZCProcesador> mostrada = CopiaMostrada(*vista->GetLista());
    auto* lista = static_cast<ZCProcesadorLista*>(mostrada.get());
    if (!lista->GetTabladir().count()) {
        DiQueFalta(tr("La lista está vacía."));
        return;
    }
    const ZCMapObjeto* tabla = lista->GetTabla();
    const ZCMapObjeto* visor = vista->GetObjetoMain();
    // Gives a duplicate of the copy with other contents. It belongs to the caller, and here
    // AbreLista takes it each time.
    const auto conLista = [lista](const ZCTabladir& dirs) {
        auto* otra = qobject_cast<ZCProcesadorLista*>(lista->DuplicarProcesador());
        otra->SetTabladir(dirs);
        return otra;
    };
    QWidget* const padre = Encima();
    Puerta([&] {
        switch (nComando) {
        case accListaConSeleccionados: {
            // Null when no records are selected, which is told apart here because AbreLista would
            // pass over it in silence.
            ZCProcesadorLista* seleccion = vista->CreateProcesadorMultiseleccion();
            if (seleccion)
                AbreLista(seleccion, visor, tr("seleccionados"), *vista);
            else
                DiQueFalta(tr("Elija antes las fichas en la lista."));
            break;
        }
        case accListaOtroVisor: {
            const QList<const ZCMapObjeto*> visores = BuscaVisores(tabla, visor);
            if (visores.isEmpty()) {
                GetGestorMensajes()->Send(tr("La aplicación no tiene otra vista para %1.").arg(tabla->GetNombre()));
                break;
            }
            ZCListaMapObjetosDlg dialogo(visores, padre);
            dialogo.GetModelo()->SetModoUsuarioFinal();
            dialogo.setWindowTitle(tr("Ver esta lista como"));
            // Room for names as people give them.
            dialogo.resize(dialogo.fontMetrics().averageCharWidth() * 80, dialogo.height());
            if (dialogo.exec() == QDialog::Accepted)
                AbreLista(conLista(lista->GetTabladir()), dialogo.GetObjeto(), QString(), *vista);
            break;
        }
        case accListaPartir: {
            const int n = int(lista->GetTabladir().count());
            bool sigue = false;
            // Half is proposed, rounded down: 3 of 7. From 0 to all 7 may be entered, and sigue
            // stays false when the user cancels.
            const int cuantos =
                QInputDialog::getInt(padre, tr("Partir"), tr("Se quedan en esta lista:"), n / 2, 0, n, 1, &sigue);
            // Asked of the view and not of the copy, because it is the list on show that keeps the
            // given number. The others go to the new view.
            if (sigue)
                AbreLista(vista->CreateProcesador_Partir(unsigned(cuantos)), visor, tr("resto"), *vista);
            break;
        }
        case accListaMultipartir: {
            const ZCIdentificadorPrimario campo = EligeCampo(tabla, tr("Una lista para cada valor"), padre);
            if (campo.IsEmpty())
                break;
            QList<ZCTabladir> listas;
            QList<ZCDato> valores;
            // Fills both lists in step: the value at i gives the title to the list at i.
            lista->MultiPartir(campo, listas, valores);
            constexpr int muchas = 12;
            // Twelve lists open without a question, thirteen do not. Any answer but Yes leaves
            // before the first is opened.
            if (listas.size() > muchas &&
                QMessageBox::question(padre, tr("Multipartir"), tr("¿Abrir %1 listas?").arg(listas.size())) !=
                    QMessageBox::Yes)
                break;
            // A value that is missing gives a default one and so does not break the loop.
            for (int i = 0; i < listas.size(); ++i)
                AbreLista(conLista(listas.at(i)), visor, valores.value(i).GetTexto(), *vista);
            break;
        }
        case accListaCamposDuplicados: {
            const ZCIdentificadorPrimario campo = EligeCampo(tabla, tr("Campos duplicados"), padre);
            if (campo.IsEmpty())
                break;
            ZCTabladir repetidas;
            const Lectura lectura;
            lista->CamposDuplicados(campo, repetidas);
            // After an incomplete reading there is neither a list nor a message, as what was found
            // would prove nothing.
            if (!lectura.Completa())
                break;
            // That nothing was found is only told if the reading was not abandoned.
            if (repetidas.count())
                AbreLista(conLista(repetidas), visor, tr("duplicados"), *vista);
            else if (!lectura.Abandonada())
                GetGestorMensajes()->Send(tr("No hay duplicados."));
            break;
        }
        case accNavegarPluralesDeUno:
        case accNavegarPluralesDeTodos:
        case accNavegarMaestros: Navega(nComando, *vista, *lista); break;
        default: break;
        }
    });
}
