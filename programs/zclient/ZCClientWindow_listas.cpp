#include "programs/zclient/ZCClientWindow.h"

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/dialogs/ZCEsquemaRunDlg.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/Rejilla.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/pickers/ZCDlgSubObjetos.h"
#include "devgui/pickers/ZCSubObjetosModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QInputDialog>
#include <QMessageBox>

#include <memory>

// New lists out of the one that is being looked at, each in a view of its own.

namespace {

/// One that can also open the records is better.
const ZCMapObjeto* BuscaRejilla(const ZCMapObjeto* tabla)
{
    const ZCMapObjeto* rejilla = nullptr;
    const QList<ZCMapCaja*> cajas = GetEstibador()->GetCajasAplicacion();
    for (const ZCMapCaja* caja : cajas) {
        QList<const ZCMapObjeto*> rejillas;
        caja->GetObjetos(moRejilla, tabla->GetFullID(), rejillas);
        for (const ZCMapObjeto* una : qAsConst(rejillas)) {
            if (GetFormularioModificacionRejilla(una).GetMapObjeto())
                return una;
            rejilla = rejilla ? rejilla : una;
        }
    }
    return rejilla;
}

/// What shows a list of that table, other than it is shown now, by name.
QMap<QString, const ZCMapObjeto*> BuscaVisores(const ZCMapObjeto* tabla, const ZCMapObjeto* actual)
{
    QMap<QString, const ZCMapObjeto*> visores;
    const QList<ZCMapCaja*> cajas = GetEstibador()->GetCajasAplicacion();
    for (const ZCMapCaja* caja : cajas) {
        QList<const ZCMapObjeto*> objetos;
        caja->GetObjetosSegunOrigen(odLista, tabla->GetFullID(), objetos);
        for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
            if (objeto == actual || !GetCreadorVista(objeto->GetTipo()))
                continue;
            QString nombre = objeto->GetNombre();
            if (visores.contains(nombre))
                nombre += QStringLiteral(" (%1)").arg(objeto->GetIdentificador().GetTexto());
            visores.insert(nombre, objeto);
        }
    }
    return visores;
}

/// Empty when the user gives up. A single plural needs no question.
ZCIdentificadorPrimario Elige(const ZCMapObjeto* tabla, EMITipoMapObjeto tipo, unsigned int filtro,
                              const QString& titulo, QWidget* padre)
{
    if (tipo == moHistorico && tabla->GetNumeroObjetos(tipo) == 1)
        return GetSubObjeto(tabla, tipo, 0)->GetIdentificador();
    ZCDlgSubObjetos dialogo(tabla, tipo, filtro, 0, 0, 0, ZCSubObjetosModel::SoloNombre, padre);
    dialogo.SetTitulo(titulo, true);
    return dialogo.exec() == QDialog::Accepted ? dialogo.IdSubObjetoSeleccionado : ZCIdentificadorPrimario();
}

} // namespace

void ZCClientWindow::AbreLista(ZCProcesadorLista* lista, const ZCMapObjeto* visor, const QString& titulo)
{
    std::unique_ptr<ZCProcesadorLista> suya(lista);
    if (!suya)
        return;
    if (!visor)
        visor = BuscaRejilla(suya->GetTabla());
    if (!visor) {
        GetGestorMensajes()->Send(
            tr("La aplicación no tiene ninguna lista para %1.").arg(suya->GetTabla()->GetNombre()));
        return;
    }
    suya->InitObjetoMain(visor);
    if (addNewViewPVC(suya.get(), titulo.isEmpty() ? nullptr : &titulo))
        suya.release();
}

static ZCProcesadorLista* ListaDeVista(ZCPVControl* vista)
{
    return vista ? qobject_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno()) : nullptr;
}

void ZCClientWindow::PonEsquemas(ZCMenuListas* menu)
{
    const QList<QAction*> antes = menu->actions();
    menu->RemoveActionsExtra();
    for (QAction* accion : antes)
        if (!menu->actions().contains(accion))
            accion->deleteLater();
    const ZCProcesadorLista* lista = ListaDeVista(GetPVCActual());
    if (!lista || !lista->GetTabla())
        return;
    QList<const ZCMapObjeto*> esquemas;
    GetAllEsquemasConNodoTabla(lista->GetTabla(), true, esquemas);
    if (!esquemas.isEmpty())
        menu->addSeparator();
    for (const ZCMapObjeto* esquema : qAsConst(esquemas)) {
        QIcon icono;
        GetIconoEsquema(esquema, icono);
        menu->addAction(icono.isNull() ? GetGestorRecursos()->GetIcono(moEsquema) : icono, esquema->GetNombre(), this,
                        [this, id = esquema->GetFullID()] { NavegaPorEsquema(id); });
    }
}

void ZCClientWindow::NavegaPorEsquema(const ZCIdentificadorRef& id)
{
    const ZCMapObjeto* esquema = GetEstibador()->GetObjeto(moEsquema, id);
    const QPointer<ZCPVControl> vista = GetPVCActual();
    if (!esquema || !ListaDeVista(vista))
        return;
    Puerta([&] {
        const std::unique_ptr<ZCProcesador> mostrada = CopiaMostrada(*ListaDeVista(vista));
        ZCEsquemaRunDlg dialogo(esquema, static_cast<ZCProcesadorLista*>(mostrada.get()), this);
        if (dialogo.exec() != QDialog::Accepted || !vista)
            return;
        std::unique_ptr<ZCProcesadorLista> alcanzada(dialogo.RunSenda());
        const QString titulo = dialogo.CalculaNombreSenda(dialogo.GetSenda());
        if (alcanzada && addNewViewPVC(alcanzada.get(), &titulo))
            alcanzada.release();
    });
}

void ZCClientWindow::EjecutaComandoDeLista(EMIComandoAction nComando)
{
    auto* vista = qobject_cast<ZCPVControlLista*>(GetPVCActual());
    if (!vista || !vista->GetProcesadorInterno())
        return;
    const std::unique_ptr<ZCProcesador> mostrada = CopiaMostrada(*vista->GetProcesadorInterno());
    auto* lista = qobject_cast<ZCProcesadorLista*>(mostrada.get());
    if (!lista || !lista->GetTabladir().count())
        return;
    const ZCMapObjeto* tabla = lista->GetTabla();
    const ZCMapObjeto* visor = vista->GetObjetoMain();
    const auto conLista = [lista](const ZCTabladir& dirs) {
        auto* otra = qobject_cast<ZCProcesadorLista*>(lista->DuplicarProcesador());
        otra->SetTabladir(dirs);
        return otra;
    };
    Puerta([&] {
        switch (nComando) {
        case accListaConSeleccionados:
            AbreLista(vista->CreateProcesadorMultiseleccion(), visor, tr("seleccionados"));
            break;
        case accListaOtroVisor: {
            const QMap<QString, const ZCMapObjeto*> visores = BuscaVisores(tabla, visor);
            if (visores.isEmpty()) {
                GetGestorMensajes()->Send(tr("La aplicación no tiene otra vista para %1.").arg(tabla->GetNombre()));
                break;
            }
            bool sigue = false;
            const QString elegido = QInputDialog::getItem(this, tr("Otra vista"), tr("Ver esta lista como:"),
                                                          visores.keys(), 0, false, &sigue);
            if (sigue)
                AbreLista(conLista(lista->GetTabladir()), visores.value(elegido), QString());
            break;
        }
        case accListaPartir: {
            const int n = int(lista->GetTabladir().count());
            bool sigue = false;
            const int cuantos =
                QInputDialog::getInt(this, tr("Partir"), tr("Se quedan en esta lista:"), n / 2, 0, n, 1, &sigue);
            if (sigue)
                AbreLista(vista->CreateProcesador_Partir(unsigned(cuantos)), visor, tr("resto"));
            break;
        }
        case accListaMultipartir: {
            const ZCIdentificadorPrimario campo = Elige(tabla, moCampo, 0, tr("Una lista para cada valor"), this);
            if (campo.IsEmpty())
                break;
            QList<ZCTabladir> listas;
            QList<ZCDato> valores;
            lista->MultiPartir(campo, listas, valores);
            constexpr int muchas = 12;
            if (listas.size() > muchas &&
                QMessageBox::question(this, tr("Multipartir"), tr("¿Abrir %1 listas?").arg(listas.size())) !=
                    QMessageBox::Yes)
                break;
            for (int i = 0; i < listas.size(); ++i)
                AbreLista(conLista(listas.at(i)), visor, valores.value(i).GetTexto());
            break;
        }
        case accListaCamposDuplicados: {
            const ZCIdentificadorPrimario campo = Elige(tabla, moCampo, 0, tr("Campos duplicados"), this);
            if (campo.IsEmpty())
                break;
            ZCTabladir repetidas;
            OlvidaAbandono();
            lista->CamposDuplicados(campo, repetidas);
            if (repetidas.count())
                AbreLista(conLista(repetidas), visor, tr("duplicados"));
            else if (!HaAbandonadoEspera())
                GetGestorMensajes()->Send(tr("No hay duplicados."));
            break;
        }
        case accNavegarPluralesDeUno:
        case accNavegarPluralesDeTodos: {
            const ZCIdentificadorPrimario plural = Elige(tabla, moHistorico, 0, tr("Plurales"), this);
            if (plural.IsEmpty())
                break;
            AbreLista(nComando == accNavegarPluralesDeTodos
                          ? lista->CargarHistoricoTodos(plural, false, true)
                          : lista->CargarHistorico(unsigned(qMax(0, lista->GetPosicion())), plural, false),
                      nullptr, QString());
            break;
        }
        case accNavegarMaestros: {
            const ZCIdentificadorPrimario campo = Elige(tabla, moCampo, FiltroObjetos::Maestro, tr("Maestros"), this);
            if (!campo.IsEmpty())
                AbreLista(lista->CargarMaestros(campo, true), nullptr, QString());
            break;
        }
        default: break;
        }
    });
}
