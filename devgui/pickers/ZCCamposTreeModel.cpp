/*
 * Builds a tree of fields level by level and translates between its nodes and the paths that
 * formulas use. setMapTabla stores the table and the filter and resets the tree; CargarNodo then
 * adds the children of one node at a time, by PonCampos for a table and by PonEnlazados for a
 * link. setMapTabla and GetExtension both compute with the order of the nodes below the root.
 * getIdCampo climbs from a node towards the root, and GetIndexFromFormula descends by comparing
 * the paths that it gives. The selector model lays ticks and grey rows over the same nodes.
 */
#include "devgui/pickers/ZCCamposTreeModel.h"

#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCFormula.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QColor>
#include <QFont>

// A static table offers texts and pictures.
static constexpr unsigned int camposDeEstatica =
    FiltroObjetos::Alfabetico | FiltroObjetos::Numerico | FiltroObjetos::Dibujo;

ZCCamposTreeModel::ZCCamposTreeModel(QObject* padre) : ZCTreeModel(padre)
{
    m_titulosColumnas.append(ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador));
    m_titulosColumnas.append(ZCMapObjeto::GetNombrePropiedadComun(pcNombre));
}

QModelIndex ZCCamposTreeModel::setMapTabla(const ZCMapObjeto* tabla, bool enlaces, bool ninguno, unsigned int camposOn,
                                           unsigned int camposOff, unsigned int estilosOn, unsigned int estilosOff)
{
    beginResetModel();
    m_tabla = tabla;
    m_enlaces = enlaces;
    m_ninguno = ninguno;
    m_filtro = {camposOn, camposOff, estilosOn, estilosOff};
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
    // The entry for no field, if asked for, takes row 0 and moves the table to row 1.
    return tabla ? index(ninguno ? 1 : 0, 0) : QModelIndex();
}

bool ZCCamposTreeModel::EsPunteroValido(const ZCMapObjeto* campo) const
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    if (!m_enlaces || enlace == cpNinguno)
        return false;
    // A link to a static table counts if one of the three kinds is asked for, or if some kinds are
    // excluded but not all three. Excluding only Alfabetico leaves two, so the link counts;
    // excluding all three does not. With both masks 0 the answer is false, and PonCampos then goes
    // by the filter alone.
    return enlace != cpEstatica || m_filtro.camposOn & camposDeEstatica ||
           (m_filtro.camposOff && (m_filtro.camposOff & camposDeEstatica) != camposDeEstatica);
}

void ZCCamposTreeModel::CargarNodo(ZCTreeItem* nodo) const
{
    auto* objeto = static_cast<ZCMapObjeto*>(nodo->GetData());
    // The order here, no field, table, extensions, is the one from which GetExtension reckons;
    // change both together.
    if (nodo == m_raizArbol) {
        if (m_ninguno)
            nodo->AddChild(nullptr, NodoNinguno);
        if (m_tabla)
            nodo->AddChild(const_cast<ZCMapObjeto*>(m_tabla), NodoTabla);
        for (ZCMapObjeto* tabla : TablasFichasExtension)
            nodo->AddChild(tabla, NodoTabla);
    } else if (nodo->GetTipo() == NodoTabla) {
        PonCampos(nodo, objeto);
    } else if (nodo->GetTipo() == NodoCampo && m_enlaces) {
        // Only direct children are added, so tables that link to one another in a circle do not
        // make this run on.
        PonEnlazados(nodo, objeto);
    }
}

void ZCCamposTreeModel::PonCampos(ZCTreeItem* nodo, const ZCMapObjeto* tabla) const
{
    const ZCSublista* campos = tabla ? tabla->GetSublista(moCampo) : nullptr;
    if (!campos)
        return;
    // Outside edit mode private fields are left out, even when the filter admits them.
    const bool privados = GetEstibador()->GetModoEdicion();
    for (ZCMapObjeto* campo : *campos)
        if (campo && (EsPunteroValido(campo) || EsNodoPermitidoPorFiltros(campo)) &&
            (privados || !campo->TieneEstilo(eoPrivado)))
            nodo->AddChild(campo, NodoCampo);
}

void ZCCamposTreeModel::PonEnlazados(ZCTreeItem* nodo, const ZCMapObjeto* campo) const
{
    switch (GetTipoCampoPuntero(campo)) {
    case cpNinguno: break;
    case cpEstatica: {
        ZCMapObjeto* estatica = GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo));
        // An empty camposOn lets every kind through, and camposOff has the last word: camposOn 0
        // with camposOff Alfabetico leaves only the icon.
        const auto ofrece = [this](unsigned int clase) {
            return (!m_filtro.camposOn || m_filtro.camposOn & clase) && !(m_filtro.camposOff & clase);
        };
        // Both nodes carry the same static table; only their type tells the name from the icon,
        // and getIdCampo and data go by it.
        if (ofrece(FiltroObjetos::Alfabetico))
            nodo->AddChild(estatica, NodoNombre);
        if (ofrece(FiltroObjetos::Dibujo))
            nodo->AddChild(estatica, NodoIcono);
        break;
    }
    case cpHermanoContiguo: PonCampos(nodo, GetTablaDelSubObjeto(campo)); break;
    default:
        PonCampos(nodo, GetEstibador()->GetObjeto(moTabla, campo->Propiedad<ZCIdentificadorRef>(Campo_TablaEnlazada)));
    }
}

int ZCCamposTreeModel::GetExtension(const QModelIndex& indice) const
{
    // With an entry for no field and a table, row 2 gives 2 - 1 - 1 = 0, the first extension,
    // while the table in row 1 gives -1. The check of the type keeps out fields, whose rows count
    // from another parent.
    const int extension = indice.row() - (m_ninguno ? 1 : 0) - (m_tabla ? 1 : 0);
    return indice.isValid() && GetItem(indice)->GetTipo() == NodoTabla && extension < IdsFichasExtension.size()
               ? extension
               : -1;
}

QByteArray ZCCamposTreeModel::getIdCampo(const QModelIndex& indice, bool prefijo) const
{
    QList<QByteArray> partes;
    QModelIndex i = indice.sibling(indice.row(), 0);
    // Stops at the child of the root, which adds no part here. So the path of the table itself is
    // empty, and i is left on the node that GetExtension needs.
    for (; i.isValid() && i.parent().isValid(); i = i.parent()) {
        switch (GetItem(i)->GetTipo()) {
        case NodoNombre: partes.prepend(GetIdentificadorCampoNombreTablaEstatica().GetTexto().toLatin1()); break;
        case NodoIcono: partes.prepend(GetIdentificadorCampoIconoTablaEstatica().GetTexto().toLatin1()); break;
        default: partes.prepend(getMapObjeto(i)->GetIdentificador().GetTexto().toLatin1());
        }
    }
    const int extension = GetExtension(i);
    // A field NAME of an extension EXT becomes "EXT.NAME", and with prefijo "##EXT.NAME": one "#"
    // comes from here, the other from the end of the method.
    if (extension >= 0)
        partes.prepend((prefijo ? "#" : "") + IdsFichasExtension[extension].GetTexto().toLatin1());
    const QByteArray camino = partes.join('.');
    return prefijo && !camino.isEmpty() ? '#' + camino : camino;
}

bool ZCCamposTreeModel::GetIndexFromFormula(const ZCFormula& formula, QModelIndex& encontrado,
                                            const QModelIndex& desde) const
{
    const QString texto = formula.GetTexto();
    if (texto.isEmpty())
        return false;
    if (desde.isValid()) {
        // The path of the table is empty, and any text begins with that, so the search goes on
        // below it. For "#CLIENTE.NAME" the node "#CLIENTE" is entered and a node "#OTRO" is left
        // at once. Since paths grow with each level, this also ends the search where links go in a
        // circle.
        const QString camino = QString::fromLatin1(getIdCampo(desde, true));
        if (texto == camino) {
            encontrado = desde;
            return true;
        }
        if (!texto.startsWith(camino, Qt::CaseInsensitive))
            return false;
    }
    for (int fila = 0; fila < rowCount(desde); ++fila)
        if (GetIndexFromFormula(formula, encontrado, index(fila, 0, desde)))
            return true;
    return false;
}

ZCMapObjeto* ZCCamposTreeModel::getMapObjeto(const QModelIndex& indice) const
{
    return indice.isValid() ? static_cast<ZCMapObjeto*>(GetItem(indice)->GetData()) : nullptr;
}

QVariant ZCCamposTreeModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid())
        return {};
    const int tipo = GetItem(indice)->GetTipo();
    const ZCMapObjeto* objeto = getMapObjeto(indice);
    const int extension = indice.parent().isValid() ? -1 : GetExtension(indice);
    const bool primera = indice.column() == 0;
    switch (rol) {
    case Qt::DisplayRole:
        switch (tipo) {
        case NodoNinguno: return primera ? tr(".Ninguno") : QVariant();
        case NodoNombre:
            return primera ? GetIdentificadorCampoNombreTablaEstatica().GetTexto()
                           : GetNombreCampoNombreTablaEstatica();
        case NodoIcono:
            return primera ? GetIdentificadorCampoIconoTablaEstatica().GetTexto() : GetNombreCampoIconoTablaEstatica();
        default:
            // In the second column an extension shows the name of its table, in the first its own
            // identifier.
            if (!primera)
                return objeto->GetNombre();
            return extension >= 0 ? IdsFichasExtension[extension].GetTexto() : objeto->GetIdentificador().GetTexto();
        }
    case Qt::UserRole: return primera ? QVariant(getIdCampo(indice, true)) : QVariant();
    case Qt::FontRole: {
        QFont fuente;
        fuente.setBold(tipo == NodoTabla);
        return fuente;
    }
    case Qt::DecorationRole:
        if (!primera)
            return {};
        if (tipo == NodoCampo) {
            QString ruta;
            GetMimeSourceIcosCampo(objeto, ruta);
            return GetGestorRecursos()->GetIconoDeRuta(ruta);
        }
        if (tipo == NodoTabla)
            return GetGestorRecursos()->GetIcono(extension >= 0 ? moFichaExtension : objeto->GetTipo());
        return tipo == NodoNinguno ? QVariant(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_delete)) : QVariant();
    default: return {};
    }
}

// With boxes to tick

QVariant ZCCamposTreeSelectorModel::data(const QModelIndex& indice, int rol) const
{
    // getIdCampo goes by column 0, so the whole row turns grey, not one cell.
    if (rol == Qt::ForegroundRole && m_yaSeleccionados.contains(getIdCampo(indice, true)))
        return QColor(Qt::darkGray);
    if (rol == Qt::CheckStateRole && indice.column() == 0)
        return m_marcados.contains(indice) ? Qt::Checked : Qt::Unchecked;
    return ZCCamposTreeModel::data(indice, rol);
}

bool ZCCamposTreeSelectorModel::setData(const QModelIndex& indice, const QVariant& valor, int rol)
{
    if (!indice.isValid() || rol != Qt::CheckStateRole)
        return false;
    const bool marca = valor.toInt() != Qt::Unchecked;
    const bool todos = !indice.parent().isValid() && GetItem(indice)->GetTipo() == NodoTabla;
    // Ticking a table appends its direct fields in the order of the rows, and the table itself
    // after them. Fields behind links are not added.
    if (todos) {
        // dataChanged further down names one row only; these signals make the views draw the other
        // ticks anew.
        emit layoutAboutToBeChanged();
        if (!marca)
            m_marcados.clear();
        for (int fila = 0; marca && fila < rowCount(indice); ++fila)
            m_marcados.append(index(fila, 0, indice));
        emit layoutChanged();
    }
    if (marca)
        m_marcados.append(indice);
    else
        m_marcados.removeAll(indice);
    emit dataChanged(indice, indice);
    return true;
}

Qt::ItemFlags ZCCamposTreeSelectorModel::flags(const QModelIndex& indice) const
{
    if (!indice.isValid())
        return Qt::ItemIsEnabled;
    // A view shows the box because of CheckStateRole, but lets the user tick it only with this
    // flag.
    return ZCCamposTreeModel::flags(indice) | Qt::ItemIsUserCheckable;
}

#include "moc_ZCCamposTreeModel.cpp"
