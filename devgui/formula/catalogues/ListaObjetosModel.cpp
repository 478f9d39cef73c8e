/*
 * Holds a list of objects that is read late and then kept. PonOrigen() only discards the old list;
 * the first call that needs rows makes Objetos() fetch them through the virtual Lee(). Derived
 * classes choose the objects and may change their visible identifier and icon. Deleted objects are
 * taken out by signal, since the list holds bare pointers.
 */
#include "devgui/formula/catalogues/ListaObjetosModel.h"

#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ListaObjetosModel::ListaObjetosModel(bool conNombre, QObject* parent) : ZCModel(parent)
{
    m_titulosColumnas.append(ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador));
    if (conNombre)
        m_titulosColumnas.append(ZCMapObjeto::GetNombrePropiedadComun(pcNombre));
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, &ListaObjetosModel::OnObjetoDeleted);
}

void ListaObjetosModel::PonOrigen(const ZCMapObjeto* origen)
{
    beginResetModel();
    m_origen = origen;
    m_objetos.clear();
    // Lee() is not called here but at the next read, so whatever it depends on must be set before
    // PonOrigen().
    m_leido = false;
    endResetModel();
}

const QList<const ZCMapObjeto*>& ListaObjetosModel::Objetos() const
{
    if (!m_leido) {
        // The flag is set even if there is no origin or nothing is found, so an empty list is not
        // read again at every call.
        m_leido = true;
        if (m_origen)
            m_objetos = Lee(m_origen);
    }
    return m_objetos;
}

/// The object is half gone: nothing may be asked of it.
void ListaObjetosModel::OnObjetoDeleted(const ZCMapObjeto* o)
{
    // The member is searched, not Objetos(), which could start a reading in the middle of a
    // deletion. If the list has not been read, nothing is found and nothing needs removing.
    const int fila = m_objetos.indexOf(o);
    if (fila < 0)
        return;
    beginRemoveRows(QModelIndex(), fila, fila);
    m_objetos.removeAt(fila);
    endRemoveRows();
}

const ZCMapObjeto* ListaObjetosModel::GetMapObjeto(const QModelIndex& indice) const
{
    // value() gives null for a row beyond the end, and data() then returns an empty QVariant.
    return indice.isValid() ? Objetos().value(indice.row()) : nullptr;
}

int ListaObjetosModel::rowCount(const QModelIndex& parent) const { return parent.isValid() ? 0 : Objetos().size(); }

QVariant ListaObjetosModel::data(const QModelIndex& indice, int role) const
{
    const ZCMapObjeto* o = GetMapObjeto(indice);
    if (!o)
        return {};
    if (role == Qt::DisplayRole)
        return indice.column() ? o->GetNombre() : GetIdVisible(o);
    if (role == Qt::DecorationRole && indice.column() == 0)
        return GetGestorRecursos()->GetIconoDeRuta(GetRutaIcono(o));
    return {};
}

QString ListaObjetosModel::GetIdVisible(const ZCMapObjeto* o) const
{
    QString descriptor;
    o->GetFullDescriptor(descriptor);
    return descriptor;
}

QString ListaObjetosModel::GetRutaIcono(const ZCMapObjeto* o) const
{
    QString ruta;
    o->GetMapInfoMimeSourceIcos(ruta, 0);
    return ruta;
}

#include "moc_ListaObjetosModel.cpp"
