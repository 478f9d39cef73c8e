/*
 * Holds what surrounds an edit of the model: whether it is allowed, the undo step it belongs to
 * and the notices to the views. SePuedeEditar asks for the lock of the caja, and PasoEdicion tests
 * it before opening a step. SePuedeRenombrar goes further and locks the cajas of the objects that
 * a rename would write to. An Anuncio tells the views before the change when it is made, and after
 * it when it is destroyed; AvisoVista unpacks such a notice at the receiving end. Bringing data up
 * to date or asking the user can destroy objects, so pointers are kept in QPointer across those
 * calls.
 */
#include "devgui/editors/Edicion.h"

#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/model/Marcas.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/store/AvisosRenombre.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoStacker.h"

#include <QCoreApplication>
#include <QMessageBox>

#include <algorithm>

bool SePuedeEditar(const ZCMapCaja* caja, bool avisa)
{
    // An object without a caja has no lock to hold and can be edited. Otherwise the lock must
    // already be held; nothing here tries to get it.
    if (!caja || caja->EstaBloqueada())
        return true;
    if (avisa) {
        // The message names who is modifying the caja, if that is known, and else gives the
        // general reason for a missing lock.
        const QString quien = QuienModifica(caja);
        GetEstibador()->SendMensajeErrorBloqueoCaja(
            caja, quien.isEmpty() ? MotivoDelEstibador(ErrorZatp::errorCajaSinBloquear) : quien);
    }
    return false;
}

bool SePuedeEditar(const ZCMapObjeto* objeto, bool avisa) { return objeto && SePuedeEditar(objeto->GetCaja(), avisa); }

bool PonAlDia(const ZCMapCaja* caja, QList<ZCMapObjeto*>& objetos)
{
    // Bringing the site up to date may destroy the caja and its objects. The list is rebuilt from
    // the survivors in their old order, so callers must go on with the list and not with pointers
    // they had before. If none is left, the answer is false.
    const QPointer<const ZCMapCaja> esta(caja);
    const QList<QPointer<ZCMapObjeto>> antes(objetos.begin(), objetos.end());
    if (caja)
        GetEstibador()->PonAlDia(caja->GetSitio());
    objetos.clear();
    for (const QPointer<ZCMapObjeto>& objeto : antes)
        if (objeto)
            objetos.append(objeto);
    return !objetos.isEmpty() && SePuedeEditar(esta.data(), true);
}

bool PreguntaSiBorra(QWidget* ventana, const ZCMapObjeto* objeto)
{
    // The message box runs an event loop of its own, in which window or object can disappear; a
    // yes counts only while both exist. A null window therefore never gives a yes.
    const QPointer<QWidget> viveVentana(ventana);
    const QPointer<const ZCMapObjeto> viveObjeto(objeto);
    QString kind;
    objeto->GetMapInfoNombreSingular(kind);
    const auto respuesta =
        QMessageBox::question(ventana, QString(),
                              QCoreApplication::translate("QObject", "Esta seguro de eliminar el objeto %1: %2")
                                  .arg(kind, objeto->GetIdentificador().GetTexto()),
                              QMessageBox::Yes | QMessageBox::No, QMessageBox::No);
    return viveVentana && viveObjeto && respuesta == QMessageBox::Yes;
}

// Renames

namespace {

using ListaUsos = QList<ZCIdentificadorTotalConUsos>;

/// Plural links and fields that are called after a table or index, wherever they are.
QList<const ZCMapObjeto*> GetDerivados(const ZCMapObjeto* objeto)
{
    QList<const ZCMapObjeto*> derivados;
    const bool esTabla = objeto->GetTipo() == moTabla;
    // For an index the search goes by the table it belongs to. Objects of other kinds have no
    // derived names, and the list stays empty.
    const ZCMapObjeto* tabla = esTabla ? objeto : objeto->GetObjetoPadre();
    if (!tabla || (!esTabla && objeto->GetTipo() != moIndice))
        return derivados;
    const ZCIdentificadorRef ref = tabla->GetFullID();
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos()) {
        QList<const ZCMapObjeto*> maestras;
        caja->GetObjetos(moTabla, maestras);
        for (const ZCMapObjeto* maestra : qAsConst(maestras)) {
            QList<const ZCMapObjeto*> historicos, campos;
            maestra->GetObjetos(moHistorico, historicos);
            // A table takes all the links that point to it, an index just those that also use this
            // index. With two links to a table through different indexes, renaming one index
            // yields one link, renaming the table both.
            for (const ZCMapObjeto* historico : qAsConst(historicos))
                if (GetIDTablaHistorico(historico) == ref &&
                    (esTabla || GetIndiceHistorico(historico) == objeto->GetIdentificador()))
                    derivados.append(historico);
            // Extension fields name a table and no index, so for an index this list stays empty.
            if (esTabla)
                maestra->GetObjetos(moCampo, campos);
            for (const ZCMapObjeto* campo : qAsConst(campos))
                if (GetTipoCampoPuntero(campo) == cpMaestroExtension && GetIDTablaEnlazada(campo) == ref)
                    derivados.append(campo);
        }
    }
    return derivados;
}

/// The objects that a rename would write to. What the system derives follows by itself.
QList<const ZCMapObjeto*> GetAfectados(const ZCMapObjeto* objeto)
{
    ListaUsos usuarios;
    GetEstibador()->GetObjetosQueLoUsan(objeto, usuarios);
    if (objeto->EsMainObjeto()) // also those that work on a table
        GetEstibador()->GetObjetosQueLoUsan(ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID()), usuarios);
    // The names of derived objects change with the rename, so whoever uses them is written to as
    // well.
    for (const ZCMapObjeto* derivado : GetDerivados(objeto))
        GetEstibador()->GetObjetosQueLoUsan(derivado, usuarios);
    QList<const ZCMapObjeto*> afectados;
    for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios))
        for (const ZCInspectorUsoItem& uso : usuario.usos)
            if (uso.objeto && !uso.objeto->EsObjetoAuto())
                afectados.append(uso.objeto);
    return afectados;
}

} // namespace

bool SePuedeRenombrar(const ZCMapObjeto* objeto) { return SePuedeRenombrar(QList<const ZCMapObjeto*>{objeto}); }

bool SePuedeRenombrar(const QList<const ZCMapObjeto*>& objetos)
{
    // Tells whether an object has gone since: its pointer is then null, which counts as not
    // editable. The raw pointers in the list may be used again only after this test.
    const QList<QPointer<const ZCMapObjeto>> siguen(objetos.begin(), objetos.end());
    const auto seEditan = [&siguen] {
        return std::all_of(siguen.begin(), siguen.end(),
                           [](const auto& objeto) { return SePuedeEditar(objeto.data(), true); });
    };
    if (objetos.isEmpty())
        return true;
    if (!seEditan())
        return false;
    // Brought up to date before the users are collected, so that the list rests on current data.
    // Just the site of the first object is refreshed.
    if (const ZCMapCaja* caja = objetos.first()->GetCaja())
        GetEstibador()->PonAlDia(caja->GetSitio());
    if (!seEditan()) // a restart of the server may have cost the lock
        return false;
    const auto getAfectados = [&objetos] {
        QList<const ZCMapObjeto*> afectados;
        for (const ZCMapObjeto* objeto : objetos)
            afectados += GetAfectados(objeto);
        return afectados;
    };
    QList<ZCMapCaja*> obtenidas;
    QList<const ZCMapObjeto*> afectados = getAfectados();
    for (int i = 0; i < afectados.size(); ++i) {
        ZCMapCaja* caja = afectados.at(i)->GetCaja();
        if (!caja || caja->EstaBloqueada())
            continue;
        bool releida = false;
        // If one lock cannot be had, those obtained in this call are given back, while those held
        // before stay. When all goes well the new locks are kept, since the rename still has to
        // write.
        if (!GetEstibador()->BloquearDePaso(caja, true, releida)) {
            for (ZCMapCaja* obtenida : qAsConst(obtenidas))
                GetEstibador()->DesbloquearCaja(obtenida);
            return false;
        }
        obtenidas.append(caja);
        if (releida) { // its objects are others, and may name more or less
            afectados = getAfectados();
            // The loop adds one, so the new list is read from index 0. Cajas that are locked by
            // now are passed over.
            i = -1;
        }
    }
    return seEditan();
}

bool SePuedeRenombrar(const ZCMapObjeto* objeto, const ZCIdentificadorPrimario& nuevo)
{
    const ZCContenedorMapObjetos* contenedor = objeto->GetContenedor();
    // Identifiers clash only within the same container and kind. Finding the object itself means
    // that it keeps its identifier, which is no clash.
    const ZCMapObjeto* suyo = contenedor ? contenedor->GetObjeto(objeto->GetTipo(), nuevo) : nullptr;
    if (!suyo || suyo == objeto)
        return SePuedeRenombrar(objeto);
    QString kind;
    suyo->GetMapInfoNombreSingular(kind);
    SendMensajeError(QCoreApplication::translate("QObject", "No puede llamarse %1: ya hay otro objeto con ese "
                                                            "identificador (%2 \"%3\"). Elija uno distinto.")
                         .arg(nuevo.GetTexto(), kind, suyo->GetNombre()));
    return false;
}

// One undo step

template<class... A>
void PasoEdicion::Abre(QUndoStack* pila, ZCMapObjeto* objeto, A... que)
{
    // A step already open for the object takes in this change as well, so nested edits are undone
    // together. Then, or without a stack or permission to edit, m_paso stays null.
    if (m_editable && pila && !ZCUndoCommandMO::HayPasoAbierto(objeto))
        m_paso = std::make_unique<ZCUndoStacker>(pila, new ZCUndoCommandMO(objeto, que...));
}

PasoEdicion::PasoEdicion(QUndoStack* pila, ZCMapObjeto* objeto, const QString& texto)
    : m_editable(SePuedeEditar(objeto, true))
{
    Abre(pila, objeto, texto);
}

PasoEdicion::PasoEdicion(QUndoStack* pila, ZCMapObjeto* objeto, int cambio, EMITipoMapObjeto kind)
    : m_editable(SePuedeEditar(objeto, true))
{
    Abre(pila, objeto, cambio, kind);
}

void PasoEdicion::Descarta()
{
    // Acts just on a step opened here. If the edit joined an outer step, that one is left to its
    // owner.
    if (m_paso)
        m_paso->Descarta();
}

// Defined here because unique_ptr needs the complete ZCUndoStacker to delete it.
PasoEdicion::~PasoEdicion() = default;

// Notices

Anuncio::Anuncio(int code, ZCMapObjeto* objeto, ZCMapObjeto* despues, int a2, int a3, ZCView* sender)
    : m_code(code), m_objeto(despues), m_habia(despues), m_a2(a2), m_a3(a3), m_sender(sender)
{
    // An insertion passes the kind in a2; a modification passes the property in a2 and the common
    // property in a3. The views get addresses, and null where a value has no meaning.
    const bool conDatos = code == NotificacionPreInsertar || code == NotificacionPreModificar;
    ZCView::NotificaVistas(sender, code, objeto, conDatos ? &m_a2 : nullptr,
                           code == NotificacionPreModificar ? &m_a3 : nullptr, nullptr, nullptr, nullptr);
}

Anuncio::~Anuncio()
{
    // Nothing was inserted, or the object has gone meanwhile: its deletion was told.
    if (!m_objeto && (m_habia || m_code != NotificacionPreBorrar))
        return;
    // A deletion is told even when there was no parent to name, with a null object then.
    const bool conDatos = m_code == NotificacionPreModificar;
    // Relies on each code of a finished change being one above its Pre code; renumbering the codes
    // would break this.
    ZCView::NotificaVistas(m_sender, m_code + 1, m_objeto.data(), conDatos ? &m_a2 : nullptr,
                           conDatos ? &m_a3 : nullptr, nullptr, nullptr, nullptr);
}

Anuncio Anuncio::Modificacion(ZCMapObjeto* objeto, int propiedad, ZCView* sender)
{
    // Of the two kinds of property one is given and the other is -1, here the common one. Property
    // 3 reaches AvisoVista as propiedad 3 and comun -1.
    return Anuncio(NotificacionPreModificar, objeto, objeto, propiedad, -1, sender);
}

Anuncio Anuncio::Modificacion(ZCMapObjeto* objeto, EPropiedadComun comun, ZCView* sender)
{
    return Anuncio(NotificacionPreModificar, objeto, objeto, -1, comun, sender);
}

Anuncio Anuncio::Insercion(ZCMapObjeto* donde, EMITipoMapObjeto kind, ZCView* sender)
{
    // The first notice names the place. There is no object for the second one yet, and it is left
    // out unless one has been set by the time of destruction.
    return Anuncio(NotificacionPreInsertar, donde, nullptr, kind, -1, sender);
}

Anuncio Anuncio::Borrado(ZCMapObjeto* objeto, ZCView* sender)
{
    // The object will be gone by the second notice, which therefore names its parent, fetched now
    // while it can still be asked.
    return Anuncio(NotificacionPreBorrar, objeto, objeto->GetObjetoPadre(), -1, -1, sender);
}

Anuncio Anuncio::Orden(ZCMapObjeto* donde, ZCView* sender)
{
    return Anuncio(NotificacionPreOrdenFisico, donde, donde, -1, -1, sender);
}

AvisoVista::AvisoVista(int c, void* a1, void* a2, void* a3, void* a4) : code(c)
{
    // The untyped arguments mean different things for each code, so the casts must agree with what
    // the sender passes. In the two project notices a1 is a caja, in the others an object. A null
    // argument leaves the field at its default.
    if (code == NotificacionPreRecargaProyecto || code == NotificacionRecargaProyecto) {
        caja = static_cast<ZCMapCaja*>(a1);
        return;
    }
    objeto = static_cast<ZCMapObjeto*>(a1);
    switch (code) {
    case NotificacionPreInsertar:
        if (a2)
            kind = EMITipoMapObjeto(*static_cast<int*>(a2));
        break;
    case NotificacionPreModificar:
    case NotificacionModificado:
        if (a2)
            propiedad = *static_cast<int*>(a2);
        if (a3)
            comun = EPropiedadComun(*static_cast<int*>(a3));
        break;
    case NotificacionRecargaObjeto:
        if (a2)
            id = *static_cast<ZCIdentificadorPrimario*>(a2);
        if (a3)
            kind = EMITipoMapObjeto(*static_cast<int*>(a3));
        if (a4)
            matricula = *static_cast<quint32*>(a4);
        break;
    }
}

static ZCMapObjeto* BuscaDebajo(const ZCMapObjeto* dueno, EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    // Direct children come first, then each branch to its full depth; the first match is returned.
    if (ZCMapObjeto* objeto = dueno->GetObjeto(kind, id))
        return objeto;
    for (EMITipoMapObjeto tipo : dueno->GetTiposSubcajas())
        if (const ZCSubcaja* subcaja = dueno->GetSubcaja(tipo))
            for (const ZCMapObjeto* sub : *subcaja)
                if (ZCMapObjeto* objeto = BuscaDebajo(sub, kind, id))
                    return objeto;
    return nullptr;
}

ZCMapObjeto* AvisoVista::GetElegido() const
{
    // A matricula, where given, decides alone. Kind and identifier are looked up below the object
    // only if they do not describe the object itself. When nothing is found, the object of the
    // notice is the answer.
    if (matricula) {
        ZCMapObjeto* suyo = GetMatriculado(matricula);
        return suyo ? suyo : objeto;
    }
    const bool propio = objeto && objeto->GetTipo() == kind && objeto->GetIdentificador() == id;
    ZCMapObjeto* elegido = objeto && !propio ? BuscaDebajo(objeto, kind, id) : nullptr;
    return elegido ? elegido : objeto;
}

// Where an object lies

CaminoObjeto::CaminoObjeto(const ZCMapObjeto* objeto) : m_caja(objeto ? objeto->GetCaja() : nullptr)
{
    // Goes from the object up to the root and prepends, so the steps are stored from the root
    // down. A null object gives an empty path.
    for (; objeto; objeto = objeto->GetObjetoPadre())
        m_pasos.prepend({GetMatricula(objeto), objeto->GetTipo(), objeto->GetIdentificador()});
}

ZCMapObjeto* CaminoObjeto::Sigue(bool hastaDondeLlegue) const
{
    ZCMapObjeto* objeto = nullptr;
    for (const Paso& paso : m_pasos) {
        // Each step is looked up by its matricula, so a moved or renamed object is still found.
        // Only an automatic object may be replaced by the one of the same kind and identifier
        // under the parent just found; any other namesake is a different object. The first step
        // has no such parent and must be found by matricula.
        ZCMapObjeto* siguiente = GetMatriculado(paso.matricula);
        if (!siguiente && objeto) {
            ZCMapObjeto* derivado = objeto->GetObjeto(paso.kind, paso.id);
            siguiente = derivado && derivado->EsObjetoAuto() ? derivado : nullptr;
        }
        // The path ends at the first gap. If a field below a table has gone, the answer is the
        // table with hastaDondeLlegue, and null without it.
        if (!siguiente)
            return hastaDondeLlegue ? objeto : nullptr;
        objeto = siguiente;
    }
    return objeto;
}
