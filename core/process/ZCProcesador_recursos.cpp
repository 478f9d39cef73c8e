/*
 * Keeps the named resources that the processes of a run share: baskets, records and objects in
 * memory, text files, external databases and script engines. They lie in maps of the processor
 * that GetProcesadorPrincipal yields, so a subprocess finds what its parent has stored and the
 * other way round. The basket methods look for a local basket first and pass the name on to the
 * global ones when there is none. A record, object or engine that is still at work when its name
 * is removed or taken again is moved to m_aparcados instead of being destroyed.
 */
#include "core/process/ZCProcesador.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"

#include "core/model/ZCMapObjeto.h"
#include "core/records/ZCFicha.h"
#include "core/script/LimitaExpresiones.h"
#include "core/script/VigiaScript.h"

#include <QScriptEngine>

#include <algorithm>

namespace {

// The global basket methods take a reference instead of a name. Only its ID is set; the rest stays
// as the constructor leaves it.
ZCIdentificadorRef CestaGlobal(const QString& nombre)
{
    ZCIdentificadorRef ref;
    ref.SetID(nombre);
    return ref;
}

} // namespace

// A basket already stored under the name is replaced, table and list alike. From then on the name
// means this one, even if a global basket has the same name.
void ZCProcesador::AddCestaLocal(const QString& nombre, const ZCIdentificadorRef& tabla, const ZCTabladir& lista)
{
    GetProcesadorPrincipal()->m_mapCestasLocales[nombre] = {tabla, lista};
}

// The pointer leads into the map, so callers change the basket itself; it must not be used after
// the entry is gone. The table is written in either case: without a local basket it becomes an
// empty reference.
ZCTabladir* ZCProcesador::GetCestaLocal(const QString& nombre, ZCIdentificadorRef& tabla) const
{
    auto& cestas = GetProcesadorPrincipal()->m_mapCestasLocales;
    const auto cesta = cestas.find(nombre);
    tabla = cesta != cestas.end() ? cesta->tabla : ZCIdentificadorRef();
    return cesta != cestas.end() ? &cesta->lista : nullptr;
}

// A local basket is emptied but its entry stays, so the name does not fall through to a global
// basket afterwards.
void ZCProcesador::ClearCesta(const QString& nombre)
{
    ZCIdentificadorRef tabla;
    if (ZCTabladir* cesta = GetCestaLocal(nombre, tabla))
        cesta->LiberarAllBloques();
    else
        ClearCestaGlobal(CestaGlobal(nombre));
}

// Only the list is replaced. The table given to AddCestaLocal stays, so the new list has to hold
// records of that same table.
void ZCProcesador::SetTabladirCesta(const QString& nombre, const ZCTabladir& lista)
{
    ZCIdentificadorRef tabla;
    if (ZCTabladir* cesta = GetCestaLocal(nombre, tabla))
        *cesta = lista;
    else
        SetTabladirCestaGlobal(CestaGlobal(nombre), lista);
}

ZCProcesadorLista* ZCProcesador::CrearSubProcesadorCesta(const QString& nombre)
{
    ZCIdentificadorRef tabla;
    const ZCTabladir* cesta = GetCestaLocal(nombre, tabla);
    if (!cesta)
        return CrearSubProcesadorCestaGlobal(CestaGlobal(nombre));
    // The list alone does not tell whose records it holds; the table stored beside it decides what
    // the subprocess works on.
    ZCProcesadorLista* hijo = CrearSubProcesadorLista(tabla);
    if (hijo)
        hijo->SetTabladir(*cesta);
    return hijo;
}

void ZCProcesador::AddTabladirCesta(const QString& nombre, const ZCTabladir& lista)
{
    ZCIdentificadorRef tabla;
    if (ZCTabladir* cesta = GetCestaLocal(nombre, tabla))
        cesta->Anadir(lista, false);
    else
        AddTabladirCestaGlobal(CestaGlobal(nombre), lista);
}

void ZCProcesador::AddDirCesta(const QString& nombre, zdir n)
{
    ZCIdentificadorRef tabla;
    if (ZCTabladir* cesta = GetCestaLocal(nombre, tabla))
        cesta->Add(n);
    else
        AddDirCestaGlobal(CestaGlobal(nombre), n);
}

void ZCProcesador::QuitarTabladirDeCesta(const QString& nombre, const ZCTabladir& lista)
{
    ZCIdentificadorRef tabla;
    if (ZCTabladir* cesta = GetCestaLocal(nombre, tabla))
        cesta->Quitar(lista);
    else
        QuitarTabladirDeCestaGlobal(CestaGlobal(nombre), lista);
}

void ZCProcesador::QuitarDirDeCesta(const QString& nombre, zdir n)
{
    ZCIdentificadorRef tabla;
    ZCTabladir* cesta = GetCestaLocal(nombre, tabla);
    if (!cesta) {
        QuitarDirDeCestaGlobal(CestaGlobal(nombre), n);
        return;
    }
    // The position is negative when the record is not in the basket, and as unsigned it would
    // become a huge index. Position 0 is a valid find.
    const int pos = cesta->LocalizarDir(n);
    if (pos >= 0)
        cesta->RemoveAt(unsigned(pos), 1);
}

void ZCProcesador::CruzarTabladirConCesta(const QString& nombre, const ZCTabladir& lista)
{
    ZCIdentificadorRef tabla;
    if (ZCTabladir* cesta = GetCestaLocal(nombre, tabla))
        cesta->Cruzar(lista);
    else
        CruzarTabladirConCestaGlobal(CestaGlobal(nombre), lista);
}

int ZCProcesador::LocalizarDirEnCesta(const QString& nombre, zdir n)
{
    ZCIdentificadorRef tabla;
    const ZCTabladir* cesta = GetCestaLocal(nombre, tabla);
    return cesta ? cesta->LocalizarDir(n) : LocalizarDirEnCestaGlobal(CestaGlobal(nombre), n);
}

/// The basket's records, of whichever kind it is; false when there is no such basket.
static bool LeeCesta(ZCProcesador& procesador, const QString& nombre, ZCTabladir& lista)
{
    ZCIdentificadorRef tabla;
    if (const ZCTabladir* cesta = procesador.GetCestaLocal(nombre, tabla)) {
        lista = *cesta;
        return true;
    }
    // The global basket comes as a copy that is owned here and freed on return. When there is
    // none, the caller's list is left untouched.
    const std::unique_ptr<ZCTabladir> global = procesador.CrearCopiaCestaGlobal(CestaGlobal(nombre));
    if (global)
        lista = *global;
    return bool(global);
}

// The opposite direction of AddTabladirCesta: the basket is only read and the caller's list
// changes. A missing basket changes nothing.
void ZCProcesador::AddCestaAlTabladir(const QString& nombre, ZCTabladir& lista)
{
    ZCTabladir cesta;
    if (LeeCesta(*this, nombre, cesta))
        lista.Anadir(cesta, false);
}

void ZCProcesador::QuitarCestaDeTabladir(const QString& nombre, ZCTabladir& lista)
{
    ZCTabladir cesta;
    if (LeeCesta(*this, nombre, cesta))
        lista.Quitar(cesta);
}

// Without such a basket no crossing takes place and the list stays whole.
void ZCProcesador::CruzarCestaConTabladir(const QString& nombre, ZCTabladir& lista)
{
    ZCTabladir cesta;
    if (LeeCesta(*this, nombre, cesta))
        lista.Cruzar(cesta);
}

// Does nothing in a processor that has a parent, so the end of a subprocess does not take away
// baskets that the others still use.
void ZCProcesador::RemoveAllCestasLocales()
{
    if (!m_pProcesadorPadre)
        m_mapCestasLocales.clear();
}

/// Whether a block that is running works on the record.
bool ZCProcesador::EstaEnUso(const ZCFicha* ficha) const
{
    // Compares addresses, not contents: a block counts only if it works on this very object.
    return std::any_of(m_bloques.begin(), m_bloques.end(),
                       [ficha](const ZCProcesador* procesador) { return procesador->GetFicha() == ficha; });
}

ZCFicha* ZCProcesador::GetFichaMemoria(const QString& nombre) const
{
    return GetProcesadorPrincipal()->m_mapFichasMemoria.value(nombre);
}

// The map takes ownership. The record must not be the one already stored under the name, because
// that one is removed first.
void ZCProcesador::AddFichaMemoria(const QString& nombre, ZCFicha* ficha)
{
    DeleteFichaMemoria(nombre);
    GetProcesadorPrincipal()->m_mapFichasMemoria[nombre] = ficha;
}

void ZCProcesador::DeleteFichaMemoria(const QString& nombre)
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    // take() removes the name at once, and the pointer frees the record on return unless it is
    // parked below. A running block holds a plain pointer to its record, which would otherwise
    // dangle.
    std::unique_ptr<ZCFicha> ficha(principal->m_mapFichasMemoria.take(nombre));
    if (ficha && principal->EstaEnUso(ficha.get()))
        principal->m_aparcados.push_back(std::move(ficha));
}

void ZCProcesador::RemoveAllFichasMemoria()
{
    // keys() is a copy, so removing entries does not disturb the loop. Going through
    // DeleteFichaMemoria parks the records that are in use.
    for (const QString& nombre : GetProcesadorPrincipal()->m_mapFichasMemoria.keys())
        DeleteFichaMemoria(nombre);
}

ZCProcesador* ZCProcesador::CreaNuevoObjetoMemoria(const QString& nombre, const ZCMapObjeto* objeto)
{
    // The old object goes first, so the name is free even when no new one can be created and null
    // is returned.
    DeleteObjetoMemoria(nombre);
    ZCIdentificadorRef tabla;
    ZCProcesador* procesador = nullptr;
    // GetOrigen answers the kind of origin and also fills the table that the first two cases need.
    switch (objeto->GetOrigen(tabla)) {
    case odFicha: procesador = CrearProcesadorFicha(tabla); break;
    case odLista: procesador = CrearProcesadorLista(tabla); break;
    default: procesador = CrearProcesadorSinOrigen(objeto);
    }
    if (!procesador)
        return nullptr;
    if (procesador->m_eOrigen == odFicha && procesador->GetFicha())
        procesador->GetFicha()->InitContenidos();
    procesador->InitObjetoMain(objeto);
    procesador->m_bObjetoMemoria = true;
    procesador->m_bServidor = GetProcesadorPrincipal()->m_bServidor;
    // Stored only when it is fully set up. The map owns it from here on; the caller gets a pointer
    // to use, not to delete.
    GetProcesadorPrincipal()->m_mapObjetosMemoria[nombre] = procesador;
    return procesador;
}

ZCProcesador* ZCProcesador::GetObjetoMemoria(const QString& nombre) const
{
    return GetProcesadorPrincipal()->m_mapObjetosMemoria.value(nombre);
}

void ZCProcesador::DeleteObjetoMemoria(const QString& nombre)
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    std::unique_ptr<ZCProcesador> objeto(principal->m_mapObjetosMemoria.take(nombre));
    // Destroying a processor that is running would leave its active calls without their object, so
    // it is parked.
    if (objeto && objeto->EstaEnMarcha())
        principal->m_aparcados.push_back(std::move(objeto));
}

void ZCProcesador::RemoveAllObjetosMemoria()
{
    for (const QString& nombre : GetProcesadorPrincipal()->m_mapObjetosMemoria.keys())
        DeleteObjetoMemoria(nombre);
}

// Unlike records and objects, a name in use is refused and the first stream stays. To reuse the
// name, call RemoveFicheroTexto first.
bool ZCProcesador::AddFicheroTexto(const QString& nombre, const std::shared_ptr<QTextStream>& fichero)
{
    auto& ficheros = GetProcesadorPrincipal()->m_mapFicherosTexto;
    if (ficheros.contains(nombre))
        return false;
    ficheros[nombre] = fichero;
    return true;
}

std::shared_ptr<QTextStream> ZCProcesador::GetFicheroTexto(const QString& nombre) const
{
    return GetProcesadorPrincipal()->m_mapFicherosTexto.value(nombre);
}

// Gives up only the map's share; the stream lives on while somebody else still holds it.
void ZCProcesador::RemoveFicheroTexto(const QString& nombre)
{
    GetProcesadorPrincipal()->m_mapFicherosTexto.remove(nombre);
}

// Follows the rule of the text files: false for a name in use, and the connection already stored
// stays.
bool ZCProcesador::AddBaseDatosExterna(const QString& nombre, const std::shared_ptr<ZCSqlDataBaseRun>& base)
{
    auto& bases = GetProcesadorPrincipal()->m_mapBasesDatosExternas;
    if (bases.contains(nombre))
        return false;
    bases[nombre] = base;
    return true;
}

std::shared_ptr<ZCSqlDataBaseRun> ZCProcesador::GetBaseDatosExterna(const QString& nombre) const
{
    return GetProcesadorPrincipal()->m_mapBasesDatosExternas.value(nombre);
}

void ZCProcesador::RemoveBaseDatosExterna(const QString& nombre)
{
    GetProcesadorPrincipal()->m_mapBasesDatosExternas.remove(nombre);
}

QScriptEngine* ZCProcesador::CrearNuevoScriptEngine(const QString& nombre)
{
    ZCProcesador* principal = GetProcesadorPrincipal();
    std::unique_ptr<QScriptEngine> anterior(principal->m_mapScriptEngines.take(nombre));
    // The old engine may be the one whose script is asking for the new one. While it evaluates it
    // is parked, otherwise it is destroyed on return.
    if (anterior && anterior->isEvaluating())
        principal->m_aparcados.push_back(std::move(anterior));
    auto* motor = new QScriptEngine;
    LimitaExpresiones(*motor);
    // Whichever processor asks, the engine is given the m_excepcionScript of the main one.
    new VigiaScript(*motor, HayQueFinalizarHilo, principal->m_excepcionScript); // the engine's
    return principal->m_mapScriptEngines[nombre] = motor;
}

QScriptEngine* ZCProcesador::GetScriptEngine(const QString& nombre) const
{
    return GetProcesadorPrincipal()->m_mapScriptEngines.value(nombre);
}

// Goes up from this processor through its parents and takes the first that has both texts. They
// are never mixed: if the child has only the server and the parent has both, both come from the
// parent. GetEngancheRun answers when nobody in the chain has the pair.
bool ZCProcesador::GetEngancheSDZ(QString& servidor, QString& enganche) const
{
    for (const ZCProcesador* procesador = this; procesador; procesador = procesador->m_pProcesadorPadre) {
        if (!procesador->m_szServidorSDZ.isEmpty() && !procesador->m_szEngancheSDZ.isEmpty()) {
            servidor = procesador->m_szServidorSDZ;
            enganche = procesador->m_szEngancheSDZ;
            return true;
        }
    }
    return GetEngancheRun(servidor, enganche);
}
