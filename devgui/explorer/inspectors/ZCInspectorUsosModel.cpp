/*
 * Shows an object, below it the objects its search has found, and below those the single uses.
 * setMapObjeto runs the Busca of the subclass into m_lista and loads the first row; deeper rows
 * are made on demand. The rows hold addresses of elements of m_lista, so the list may not grow,
 * shrink or be replaced while rows exist. Deletions and reloads either empty the tree, go to
 * OnBorrado or, at the latest, clear the pointer of a use.
 */
#include "devgui/explorer/inspectors/ZCInspectorUsosModel.h"

#include "core/kinds/Instruccion.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>

ZCInspectorUsosModel::ZCInspectorUsosModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre)};
    m_raizArbol->SetCargado(true);
    // An object can go without a notice, with its box or in an undo.
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, [this](const ZCMapObjeto* objeto) {
        // The rows of other deleted objects stay, but their uses lose the pointer, so that DatoUso
        // shows them blank instead of reading a destroyed object.
        if (objeto == m_objeto)
            setMapObjeto(nullptr);
        else if (m_objeto)
            for (ZCIdentificadorTotalConUsos& usuario : m_lista)
                for (ZCInspectorUsoItem& uso : usuario.usos)
                    if (uso.objeto == objeto)
                        uso.objeto = nullptr;
    });
}

QModelIndex ZCInspectorUsosModel::setMapObjeto(const ZCMapObjeto* objeto)
{
    beginResetModel();
    // The rows go before m_lista is cleared, as they point into it.
    m_raizArbol->ReinitRoot(nullptr);
    m_objeto = objeto;
    m_lista.clear();
    if (objeto)
        Busca(objeto, m_lista);
    // Loads the first row at once, so that index(0, 0) exists for the caller after the reset.
    CargarNodo(m_raizArbol);
    endResetModel();
    return objeto ? index(0, 0) : QModelIndex();
}

void ZCInspectorUsosModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    if (!m_objeto)
        return;
    if (item == m_raizArbol) {
        item->AddChild(const_cast<ZCMapObjeto*>(m_objeto), Inspeccionado);
    } else if (item->GetTipo() == Inspeccionado) {
        // The loop has to go by reference: the row keeps the address, and that of a copy would be
        // dead after the loop. Entries whose object cannot be found get no row.
        for (const ZCIdentificadorTotalConUsos& listado : m_lista)
            if (listado.GetMapObjeto())
                item->AddChild(const_cast<ZCIdentificadorTotalConUsos*>(&listado), Listado);
    } else if (item->GetTipo() == Listado) {
        for (const ZCInspectorUsoItem& uso : static_cast<const ZCIdentificadorTotalConUsos*>(item->GetData())->usos)
            item->AddChild(const_cast<ZCInspectorUsoItem*>(&uso), Uso)->SetCargado(true);
    }
}

ZCMapObjeto* ZCInspectorUsosModel::getMapObjeto(const ZCTreeItem* item) const
{
    switch (item->GetTipo()) {
    case Inspeccionado: return const_cast<ZCMapObjeto*>(m_objeto);
    case Listado: return static_cast<const ZCIdentificadorTotalConUsos*>(item->GetData())->GetMapObjeto();
    // Null once the user has been deleted, so callers have to check.
    case Uso: return const_cast<ZCMapObjeto*>(static_cast<const ZCInspectorUsoItem*>(item->GetData())->objeto);
    default: return nullptr;
    }
}

static QString TextoDe(const ZCMapObjeto* objeto)
{
    if (objeto->GetTipo() != moInstruccion)
        return objeto->GetIdentificador().GetTexto();
    QString texto;
    // An instruction is shown by its description, with names in place of box IDs and on a single
    // line.
    ZCFormula::CambiaIdCajaPorNombreCaja(GetDescripcionPublicaInstruccion(objeto), texto);
    return texto.replace(QLatin1Char('\n'), QLatin1Char(' '));
}

/// One line for each owner of an object up to `fin`, which is left out, each a step to the right of what it holds.
static QString GetCadena(const ZCMapObjeto* objeto, const ZCMapObjeto* fin, bool conPrincipal)
{
    QStringList lineas;
    // With conPrincipal false the walk stops before the object that has no owner. For a part P in
    // an object Q in a table T this gives P and, three spaces in, Q; with true T follows, six
    // spaces in.
    for (; objeto && objeto != fin && (conPrincipal || objeto->GetObjetoPadre()); objeto = objeto->GetObjetoPadre()) {
        QString clase;
        objeto->GetMapInfoNombreSingular(clase);
        lineas += QString(3 * lineas.size(), QLatin1Char(' ')) + clase + QLatin1String(": ") + TextoDe(objeto);
    }
    return lineas.join(QLatin1Char('\n'));
}

QVariant ZCInspectorUsosModel::DatoUso(const ZCTreeItem* item, int columna, int role) const
{
    const auto* uso = static_cast<const ZCInspectorUsoItem*>(item->GetData());
    if (!uso->objeto)
        return role == Qt::ToolTipRole ? QVariant(QString()) : QVariant();
    const ZCMapObjeto* referencia = GetReferencia(item);
    // When the use lies in the reference object itself, naming that object again would tell
    // nothing, so column 0 shows the property and column 1 stays empty.
    const bool propio = uso->objeto == referencia;
    if (role == Qt::DecorationRole && columna == 0 && !propio)
        return GetGestorRecursos()->GetIcono(uso->objeto->GetTipo());
    if (role == Qt::ToolTipRole)
        return columna == 0 && !propio && MuestraCadenaDeUsos() ? GetCadena(uso->objeto, referencia, false) : QString();
    if (role != Qt::DisplayRole || columna > 1 || (columna == 1 && propio))
        return {};
    if (columna == 0 && !propio)
        return TextoDe(uso->objeto);
    // A negative property stands for the associated table and has no name to ask the object for.
    if (uso->propiedad < 0)
        return ZCMapObjeto::GetNombrePropiedadComun(pcTablaAsociada);
    QString nombre;
    uso->objeto->GetNombrePropiedad(uso->propiedad, nombre);
    return nombre;
}

QVariant ZCInspectorUsosModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid() || !m_objeto)
        return {};
    const ZCTreeItem* item = GetItem(index);
    const int tipo = item->GetTipo();
    const int columna = index.column();
    if (role == Qt::FontRole) {
        QFont fuente;
        fuente.setWeight(tipo == Inspeccionado ? QFont::Bold : QFont::Normal);
        return fuente;
    }
    if (tipo == Uso)
        return DatoUso(item, columna, role);
    const ZCMapObjeto* objeto = getMapObjeto(item);
    // Answered before the check for null, so that a row without an object gets an empty tooltip,
    // too.
    if (role == Qt::ToolTipRole)
        return columna == 0 && tipo == Inspeccionado && m_objeto->GetObjetoPadre() ? GetCadena(m_objeto, nullptr, true)
                                                                                   : QString();
    if (!objeto)
        return {};
    if (role == Qt::DecorationRole && columna == 0)
        return GetGestorRecursos()->GetIcono(objeto->GetTipo());
    if (role != Qt::DisplayRole || columna > 1)
        return {};
    if (columna == 1)
        return objeto->GetNombre();
    if (tipo == Inspeccionado)
        return objeto->GetIdentificador().GetTexto();
    // Objects found by the search may lie in other boxes, so they show their full descriptor and
    // not just the identifier.
    QString texto;
    objeto->GetFullDescriptor(texto);
    return texto;
}

void ZCInspectorUsosModel::OnUpdateView(ZCView*, int code, void* a1, void*, void*, void*, void*, void*)
{
    if (!m_objeto)
        return;
    if (code == NotificacionPreRecargaObjeto || code == NotificacionPreRecargaProyecto) {
        // A reload replaces objects, and m_objeto and the uses are plain pointers, so the tree is
        // emptied before it happens, whichever object or project is reloaded.
        setMapObjeto(nullptr); // whoever chose it chooses it again
        return;
    }
    const auto* objeto = static_cast<const ZCMapObjeto*>(a1);
    if (code != NotificacionPreBorrar || !objeto)
        return;
    // The result depends on the object together with its parts, so losing the object, an owner of
    // it or a part of it empties the tree. Other deletions are left to the subclass.
    if (objeto == m_objeto || m_objeto->EsDescendienteDe(objeto) || objeto->EsDescendienteDe(m_objeto))
        setMapObjeto(nullptr);
    else
        OnBorrado(objeto);
}

#include "moc_ZCInspectorUsosModel.cpp"
