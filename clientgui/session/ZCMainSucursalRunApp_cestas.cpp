/*
 * Keeps the baskets of an application session and tells which baskets a table has. CreaCestas
 * fills the map, going down through the inherited applications; after that the methods here reach
 * a list through UsaCesta, which holds the mutex during the work and emits cestaChanged once it
 * has let go. Table and grid are read without the mutex, so baskets must be created before other
 * threads use them. The current basket of each table is shared by all sessions, under a separate
 * mutex, until the root session ends.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "core/kinds/Cesta.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

void ZCMainSucursalRunApp::CreaCestas()
{
    // Shared by the whole descent: when A inherits B and C, and both inherit D, the second path to
    // D ends at once.
    QSet<ZCMainSucursalRunApp*> hechas;
    CreaCestas(hechas);
}

void ZCMainSucursalRunApp::CreaCestas(QSet<ZCMainSucursalRunApp*>& hechas)
{
    if (hechas.contains(this))
        return;
    hechas.insert(this);
    QList<const ZCMapObjeto*> objetos;
    m_instancia.m_caja->GetObjetos(moCesta, objetos);
    for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
        const ZCMapObjeto* tabla = GetTablaAsociada(objeto);
        const ZCMapObjeto* rejilla = GetEstibador()->GetObjeto(moRejilla, GetRejillaCesta(objeto));
        // A basket without table or grid stays unknown to all other methods. One that is already
        // there keeps its list when this runs again.
        if (tabla && rejilla && !m_cestas.contains(objeto->GetIdentificador()))
            m_cestas.insert(objeto->GetIdentificador(), {tabla, rejilla, {}});
    }
    // Data sessions fail the cast and are passed over, with whatever hangs below them.
    for (auto i = GetIteratorSucursalesHijas(); i.hasNext();)
        if (auto* aplicacion = qobject_cast<ZCMainSucursalRunApp*>(i.next().value()))
            aplicacion->CreaCestas(hechas);
}

// The function runs with the mutex held, and the mutex is not recursive: calling another method
// that uses a list of this session from inside it would deadlock. True means that the basket
// exists, not that it has changed.
bool ZCMainSucursalRunApp::UsaCesta(const ZCIdentificadorPrimario& id, const std::function<bool(ZCTabladir&)>& f)
{
    {
        const std::lock_guard<std::mutex> guarda(m_mutexCestas);
        const auto cesta = m_cestas.find(id);
        if (cesta == m_cestas.end())
            return false;
        if (!f(cesta->lista))
            return true;
    }
    emit cestaChanged(id); // who hears it may come back at once
    return true;
}

const ZCMapObjeto* ZCMainSucursalRunApp::GetMapTablaCesta(const ZCIdentificadorPrimario& cesta)
{
    const auto i = m_cestas.constFind(cesta); // a copy would take the list along, which others may be changing
    return i == m_cestas.constEnd() ? nullptr : i->tabla;
}

ZCIdentificadorRef ZCMainSucursalRunApp::GetIDTablaCesta(const ZCIdentificadorPrimario& cesta)
{
    const ZCMapObjeto* tabla = GetMapTablaCesta(cesta);
    return tabla ? tabla->GetFullID() : ZCIdentificadorRef();
}

ZCProcesadorListaClient* ZCMainSucursalRunApp::CreaCopiaProcesadorCesta(const ZCIdentificadorPrimario& cesta)
{
    const std::unique_ptr<ZCTabladir> lista(CreaCopiaTabladirCesta(cesta));
    if (!lista)
        return nullptr;
    // The copy obtained above proves that the basket exists, which is why the search below is
    // dereferenced without a check.
    auto* procesador = new ZCProcesadorListaClient(this, GetIDTablaCesta(cesta));
    procesador->InitObjetoMain(m_cestas.constFind(cesta)->rejilla);
    procesador->m_bObjetoMemoria = true;
    procesador->SetTabladir(*lista);
    return procesador;
}

ZCTabladir* ZCMainSucursalRunApp::CreaCopiaTabladirCesta(const ZCIdentificadorPrimario& cesta)
{
    ZCTabladir* copia = nullptr;
    UsaCesta(cesta, [&](const ZCTabladir& lista) {
        copia = new ZCTabladir(lista);
        // No change, so taking a copy makes no view refresh.
        return false;
    });
    return copia;
}

void ZCMainSucursalRunApp::SetTabladirCesta(const ZCIdentificadorPrimario& cesta, const ZCTabladir* nueva)
{
    UsaCesta(cesta, [&](ZCTabladir& lista) {
        // Read only when the basket exists; it must not be null then.
        lista = *nueva;
        return true;
    });
}

void ZCMainSucursalRunApp::AddTabladirToCesta(const ZCIdentificadorPrimario& cesta, ZCTabladir& otra)
{
    UsaCesta(cesta, [&](ZCTabladir& lista) {
        lista.Anadir(otra, false);
        // Told as a change even if the other list brought nothing new.
        return true;
    });
}

void ZCMainSucursalRunApp::AddDirToCesta(const ZCIdentificadorPrimario& cesta, unsigned int n)
{
    // With 5 and 9 in the list, adding 9 stops at Contiene and emits nothing; adding 7 emits
    // cestaChanged unless Add answers a negative number.
    UsaCesta(cesta, [&](ZCTabladir& lista) { return !lista.Contiene(n) && lista.Add(n) >= 0; });
}

void ZCMainSucursalRunApp::QuitarTabladirDeCesta(const ZCIdentificadorPrimario& cesta, ZCTabladir& otra)
{
    UsaCesta(cesta, [&](ZCTabladir& lista) {
        lista.Quitar(otra);
        return true;
    });
}

void ZCMainSucursalRunApp::QuitarDirDeCesta(const ZCIdentificadorPrimario& cesta, unsigned int n)
{
    UsaCesta(cesta, [&](ZCTabladir& lista) {
        const int pos = lista.LocalizarDir(n);
        // Position 0 is a hit too; only a negative one leaves the list alone and the views untold.
        if (pos >= 0)
            lista.RemoveAt(unsigned(pos), 1);
        return pos >= 0;
    });
}

void ZCMainSucursalRunApp::CruzarTabladirConCesta(const ZCIdentificadorPrimario& cesta, ZCTabladir& otra)
{
    UsaCesta(cesta, [&](ZCTabladir& lista) {
        lista.Cruzar(otra);
        return true;
    });
}

void ZCMainSucursalRunApp::ClearTabladirCesta(const ZCIdentificadorPrimario& cesta)
{
    UsaCesta(cesta, [](ZCTabladir& lista) {
        lista.LiberarAllBloques();
        return true;
    });
}

int ZCMainSucursalRunApp::LocalizarDirEnCesta(const ZCIdentificadorPrimario& cesta, unsigned int n)
{
    int pos = -1;
    UsaCesta(cesta, [&](const ZCTabladir& lista) {
        pos = lista.LocalizarDir(n);
        return false;
    });
    return pos;
}

void ZCMainSucursalRunApp::EnviarMensajeToCesta(const ZCIdentificadorPrimario& cesta, const QString& texto)
{
    // The basket is not looked up, so a message for an unknown one is emitted as well.
    emit cestaMensaje(cesta, texto);
}

// The baskets of a table

static std::mutex mutexCestasActuales;
// Neither keys nor values are owned: they point to objects of the loaded boxes.
static QMap<const ZCMapObjeto*, const ZCMapObjeto*> cestasActuales;

ZCMainSucursalRunApp::~ZCMainSucursalRunApp()
{
    const std::lock_guard<std::mutex> guarda(mutexCestasActuales);
    if (EsRaiz())
        cestasActuales.clear(); // the next solution may have other objects in the same places
}

void GetCestasDeLaTabla(const ZCMapObjeto* tabla, QList<const ZCMapObjeto*>& lista)
{
    const ZCMainSucursalRun* raiz = GetGestorSucursalesRun()->m_raiz;
    if (!raiz)
        return;
    raiz->GetInstancia()->m_caja->GetAllObjetos(moCesta, tabla->GetFullID(), lista);
    // Goes over the whole list, so private baskets that the caller had already put in it are
    // dropped too.
    lista.erase(std::remove_if(lista.begin(), lista.end(),
                               [](const ZCMapObjeto* cesta) { return cesta->GetEstilos() & eoPrivado; }),
                lista.end());
}

const ZCMapObjeto* GetCestaCurrentDeLaTabla(const ZCMapObjeto* tabla)
{
    const std::lock_guard<std::mutex> guarda(mutexCestasActuales);
    // Null both for a table without a choice and for one whose choice was set to null; either way
    // the first basket is taken.
    if (const ZCMapObjeto* cesta = cestasActuales.value(tabla))
        return cesta;
    QList<const ZCMapObjeto*> cestas;
    // Called with the mutex held, so it must not lock that one itself.
    GetCestasDeLaTabla(tabla, cestas);
    // Not stored as the choice; an empty list gives null.
    return cestas.value(0);
}

void SetCestaCurrentDeLaTabla(const ZCMapObjeto* tabla, const ZCMapObjeto* cesta)
{
    const std::lock_guard<std::mutex> guarda(mutexCestasActuales);
    cestasActuales.insert(tabla, cesta);
}
