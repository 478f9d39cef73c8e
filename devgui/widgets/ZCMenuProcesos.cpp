/*
 * Lists the processes of a box that fit an origin and a table, and reports the chosen one through
 * a signal. The SetOrigen methods only store what is asked for and mark the list as stale when
 * something differs. The lookup waits for aboutToShow, where CreateActions rebuilds the menu if it
 * is marked. Each action carries its process as data, and OnEjecutaProceso hands that on.
 */
#include "devgui/widgets/ZCMenuProcesos.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

// No table becomes a default reference, so both kinds of setter end in the same comparison.
static ZCIdentificadorRef RefDeTabla(const ZCMapObjeto* tabla)
{
    return tabla ? tabla->GetFullID() : ZCIdentificadorRef();
}

ZCMenuProcesos::ZCMenuProcesos(const QString& titulo, QWidget* padre) : QMenu(titulo, padre), m_origen(odNinguno)
{
    setIcon(GetGestorRecursos()->GetIcono(moProceso));
    connect(this, &QMenu::aboutToShow, this, &ZCMenuProcesos::CreateActions);
    connect(this, &QMenu::triggered, this, &ZCMenuProcesos::OnEjecutaProceso);
}

void ZCMenuProcesos::SetOrigen(EMIOrigenDeDatos origen, const ZCMapCaja* caja, const ZCIdentificadorRef& tabla,
                               const QString& titulo)
{
    // An earlier mark is kept: going from one table to another and back before the menu is shown
    // still rebuilds it.
    m_rehacer = m_rehacer || origen != m_origen || caja != m_caja || !(tabla == m_tabla);
    m_origen = origen;
    m_caja = caja;
    m_tabla = tabla;
    // The first title stays, even when the origin changes later.
    if (title().isNull())
        setTitle(titulo);
}

void ZCMenuProcesos::SetOrigenNinguno(const ZCMapCaja* caja)
{
    SetOrigen(odNinguno, caja, ZCIdentificadorRef(), tr("Procesos sin &origen"));
}

void ZCMenuProcesos::SetOrigenFicha(const ZCMapCaja* caja, const ZCIdentificadorRef& tabla)
{
    SetOrigen(odFicha, caja, tabla, tr("&Procesos con origen &ficha"));
}

void ZCMenuProcesos::SetOrigenLista(const ZCMapCaja* caja, const ZCIdentificadorRef& tabla)
{
    SetOrigen(odLista, caja, tabla, tr("&Procesos con origen &lista"));
}

void ZCMenuProcesos::SetOrigenFicha(const ZCMapCaja* caja, const ZCMapObjeto* tabla)
{
    SetOrigenFicha(caja, RefDeTabla(tabla));
}

void ZCMenuProcesos::SetOrigenLista(const ZCMapCaja* caja, const ZCMapObjeto* tabla)
{
    SetOrigenLista(caja, RefDeTabla(tabla));
}

void ZCMenuProcesos::CreateActions()
{
    if (!m_rehacer)
        return;
    m_rehacer = false;
    clear();
    // Without a box the menu stays empty until a setter brings one, which marks it again.
    if (!m_caja)
        return;
    QList<const ZCMapObjeto*> procesos;
    m_caja->GetAllObjetosSegunOrigen(moProceso, m_origen, m_tabla, procesos);
    for (const ZCMapObjeto* proceso : qAsConst(procesos)) {
        if (proceso->TieneEstilo(eoPrivado))
            continue;
        QString nombre = proceso->GetNombre();
        if (nombre.isEmpty())
            proceso->GetFullDescriptor(nombre);
        // The type stored here must be exactly the one that OnEjecutaProceso asks for, or value()
        // would give null.
        addAction(GetGestorRecursos()->GetIcono(moProceso), nombre)->setData(QVariant::fromValue(proceso));
    }
}

void ZCMenuProcesos::OnEjecutaProceso(QAction* pAction)
{
    emit EjecutaProceso(pAction->data().value<const ZCMapObjeto*>());
}

#include "moc_ZCMenuProcesos.cpp"
