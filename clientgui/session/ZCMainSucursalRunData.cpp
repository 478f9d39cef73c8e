/*
 * Sets up and takes down what a data session owns: the connection to its instance, a record cache
 * for each table, the global variables and the tables kept in memory. Tables in memory are found
 * by walking the caches, so the caches have to be created first. The lookups of tables start from
 * the data box of m_instancia, which may be null, and information on a table comes from memory or
 * from the server according to where the table resides.
 */
#include "clientgui/session/ZCMainSucursalRunData.h"

#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCRunTablaMemClient.h"
#include "clientgui/session/records/ZCRunVariablesGlobalesClient.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/values/ZCIdentificadorRef.h"

ZCMainSucursalRunData::ZCMainSucursalRunData(ZCMainSucursalRun* raiz) : ZCMainSucursalRun(raiz, true) {}

ZCMainSucursalRunData::~ZCMainSucursalRunData()
{
    DestruyeCachesRegistros();
    DestruyeVariablesGlobales();
    DestruyeTablasEnMemoria();
}

const ZCMapCajaDatos* ZCMainSucursalRunData::GetCaja() const
{
    return static_cast<const ZCMapCajaDatos*>(m_instancia.m_caja);
}

bool ZCMainSucursalRunData::Conectar(const QString& url, const QString& enganche, unsigned int instancia,
                                     const QString& caja, unsigned short* error, bool nuevoEnganche,
                                     ZCProgressModalDialog* progreso)
{
    if (progreso) {
        progreso->setValue(0);
        progreso->setLabelText(tr("Cargando proyectos de datos"));
    }
    // ConectaInstancia supplies the identifier, build and attachment folder; the rest is captured
    // by reference, so the lambda must not outlive this call.
    const auto pide = [&](const QString& conEnganche, bool nuevo, unsigned int build, const QString& carpetaAdjuntos,
                          ConexionInstancia& conexion) {
        return RemotoRunReConectarDatos(url, conEnganche, instancia, nuevo, build, carpetaAdjuntos, m_instancia,
                                        conexion, progreso);
    };
    if (!ConectaInstancia(url, enganche, caja, error, nuevoEnganche, m_instancia, pide))
        return false;
    // The session is registered once its own connection stands, before those it inherits are
    // connected. CompletaConexion is left to the root, after ConectaHijas has succeeded.
    GetGestorSucursalesRun()->AddSucursalRunData(this);
    return ConectaHijas(error, progreso) && (!EsRaiz() || CompletaConexion());
}

void ZCMainSucursalRunData::CreaCachesRegistros()
{
    QList<const ZCMapObjeto*> tablas;
    if (GetCaja())
        GetCaja()->GetObjetos(moTabla, tablas);
    // Existing caches keep their contents, so a second call adds only the tables that are missing.
    for (const ZCMapObjeto* tabla : qAsConst(tablas))
        if (!m_caches.contains(tabla->GetIdentificador()))
            m_caches.insert(tabla->GetIdentificador(), new ZCCacheRegistrosTabla(tabla));
}

void ZCMainSucursalRunData::DestruyeCachesRegistros()
{
    qDeleteAll(m_caches);
    m_caches.clear();
}

void ZCMainSucursalRunData::CreaVariablesGlobales()
{
    // The old object goes first, or a second call would leak it.
    DestruyeVariablesGlobales();
    m_variables = new ZCRunVariablesGlobalesClient(this);
}

void ZCMainSucursalRunData::DestruyeVariablesGlobales()
{
    delete m_variables;
    m_variables = nullptr;
}

void ZCMainSucursalRunData::CreaTablasEnMemoria()
{
    for (auto i = GetIteratorCachesRegistros(); i.hasNext();) {
        const ZCMapObjeto* tabla = i.next().value()->GetTabla();
        if (GetResidenciaTabla(tabla) == rtMemoria && !m_tablasMemoria.contains(i.key()))
            m_tablasMemoria.insert(i.key(), new ZCRunTablaMemClient(this, tabla));
    }
}

void ZCMainSucursalRunData::DestruyeTablasEnMemoria()
{
    qDeleteAll(m_tablasMemoria);
    m_tablasMemoria.clear();
}

void ZCMainSucursalRunData::RegistrateComoHistoricoEnMaestros() { RegistralaComoHistoricoEnMaestros(this); }

ZCMapObjeto* ZCMainSucursalRunData::GetMapTabla(const ZCIdentificadorRef& ref)
{
    // Filled by GetSucursalDatos, which must therefore run before the lookup.
    ZCIdentificadorPrimario tabla;
    const ZCMainSucursalRunData* datos = GetSucursalDatos(ref, tabla);
    return datos && datos->GetCaja() ? datos->GetCaja()->GetObjeto(moTabla, tabla) : nullptr;
}

bool ZCMainSucursalRunData::EsTablaEnMemoria(const ZCIdentificadorPrimario& id) const
{
    // Judged by the model and not by m_tablasMemoria, so the answer is true even before the object
    // in memory exists.
    const ZCMapObjeto* tabla = GetCaja() ? GetCaja()->GetObjeto(moTabla, id) : nullptr;
    return tabla && GetResidenciaTabla(tabla) == rtMemoria;
}

bool ZCMainSucursalRunData::LoadInfoTabla(const ZCIdentificadorPrimario& tabla, ZCRegFileInfo& info)
{
    // The server is not asked for such a table: without its object, info stays untouched and the
    // null pointer becomes false.
    if (EsTablaEnMemoria(tabla)) {
        if (const ZCRunTablaMemClient* memoria = GetTablaEnMemoria(tabla))
            memoria->LoadInfoTabla(info);
        return GetTablaEnMemoria(tabla);
    }
    return Informa(RemotoRunUtilGetInfoTabla(GetServidor(), GetEnganche(), tabla, info), fnLoadInfoTabla, tabla);
}

#include "moc_ZCMainSucursalRunData.cpp"
