/*
 * Builds a tree of the objects of a box that have errors, with their faulty properties and
 * sub-objects below them. Init leaves a single row that invites to analyse; SetCaja brings the
 * site up to date first and then analyses, and both go through Pon. The rows point into the infos
 * of m_errores, while the objects themselves are looked up again by type and identifier whenever
 * they are needed. When the last top row is deleted, a new analysis is queued.
 */
#include "devgui/explorer/inspectors/ZCInspectorErroresModel.h"

#include "basegui/drawing/ZCTonos.h"
#include "core/kinds/Instruccion.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QGuiApplication>

// Valid for Objeto and SubObjeto rows alone: a Propiedad row carries a number and a message row
// carries null.
static ZCMapErrorInfo* GetInfo(const ZCTreeItem* item) { return static_cast<ZCMapErrorInfo*>(item->GetData()); }

ZCInspectorErroresModel::ZCInspectorErroresModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre)};
    m_raizArbol->SetCargado(true);
}

// The model owns the infos that GetObjetosConErrores puts in the list.
ZCInspectorErroresModel::~ZCInspectorErroresModel() { qDeleteAll(m_errores); }

void ZCInspectorErroresModel::Init(ZCMapCaja* caja) { Pon(caja, false); }

void ZCInspectorErroresModel::SetCaja(ZCMapCaja* caja)
{
    // The model or the box may be gone by the time PonAlDia returns. Without the model nothing
    // more is touched; without the box Pon gets null and leaves the tree empty.
    const QPointer<ZCInspectorErroresModel> yo(this);
    const QPointer<ZCMapCaja> esta(caja);
    const bool alDia = !caja || GetEstibador()->PonAlDia(caja->GetSitio());
    if (!yo)
        return;
    // A failed update does not stop the analysis; it changes what the tree says when no errors are
    // found.
    m_alDia = alDia;
    Pon(esta, true);
}

void ZCInspectorErroresModel::Pon(ZCMapCaja* caja, bool analiza)
{
    beginResetModel();
    m_caja = caja;
    // The rows go before the infos, because they point to them.
    m_raizArbol->ReinitRoot(nullptr);
    qDeleteAll(m_errores);
    m_errores.clear();
    if (caja && analiza) {
        caja->GetObjetosConErrores(m_errores);
        // Loaded by hand, so that the top rows are there when the reset ends.
        CargarNodo(m_raizArbol);
    } else {
        if (caja)
            m_raizArbol->AddChild(nullptr, Analizar)->SetCargado(true);
        m_raizArbol->SetCargado(true);
    }
    endResetModel();
}

void ZCInspectorErroresModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    if (!m_caja)
        return;
    if (item == m_raizArbol) {
        for (ZCMapErrorInfo* info : m_errores)
            item->AddChild(info, Objeto);
        // Without an answer from the server, an empty result does not prove that the box has no
        // errors, so the row says so.
        if (m_errores.isEmpty())
            item->AddChild(nullptr, m_alDia ? SinErrores : SinServidor)->SetCargado(true);
    } else if (item->GetTipo() <= SubObjeto) {
        const ZCMapErrorInfo* info = GetInfo(item);
        // The data of the row is the position of the error in its parent's info, not an address.
        // Position 0 is stored as a null pointer, so null does not mean missing here.
        for (int i = 0; i < info->GetErroresPropiedades().size(); ++i)
            item->AddChild(reinterpret_cast<void*>(quintptr(i)), Propiedad)->SetCargado(true);
        for (ZCMapErrorInfo* hijo : info->GetSubObjetos())
            item->AddChild(hijo, SubObjeto);
    }
}

ZCMapObjeto* ZCInspectorErroresModel::GetMapObjetoDelItem(const ZCTreeItem* item) const
{
    // The error of a property belongs to the object in the row above it, so the search starts
    // there.
    while (item && item->GetTipo() == Propiedad)
        item = item->GetParent();
    if (!m_caja || !item || (item->GetTipo() != Objeto && item->GetTipo() != SubObjeto))
        return nullptr;
    // A top object is looked up in the box, and a sub-object in its owner, which is itself looked
    // up first. If any link of that chain has gone the result is null, and callers must allow for
    // it.
    const ZCContenedorMapObjetos* dueno = m_caja;
    if (item->GetTipo() == SubObjeto)
        dueno = GetMapObjetoDelItem(item->GetParent());
    return dueno ? dueno->GetObjeto(GetInfo(item)->GetTipo(), GetInfo(item)->GetIdentificador()) : nullptr;
}

ZCMapObjeto* ZCInspectorErroresModel::GetMapObjeto(const QModelIndex& index)
{
    return index.isValid() ? GetMapObjetoDelItem(GetItem(index)) : nullptr;
}

bool ZCInspectorErroresModel::EsNodoPulseBotonParaAnalizar(const QModelIndex& index)
{
    // Covers Analizar (4) and SinServidor (5), where asking again makes sense, but not SinErrores
    // (3).
    return m_caja && index.isValid() && GetItem(index)->GetTipo() >= Analizar;
}

ZCTreeItem* ZCInspectorErroresModel::FindMapObjeto(const ZCMapObjeto* objeto, ZCTreeItem* item) const
{
    if (!item)
        item = m_raizArbol;
    else if (item->GetTipo() <= SubObjeto && item != m_raizArbol && GetMapObjetoDelItem(item) == objeto)
        return item;
    // Called for its effect: it has the children loaded, so that rows nobody has opened yet are
    // searched, too.
    rowCount(GetIndex(item));
    for (ZCTreeItem* hijo : item->GetChilds())
        if (hijo->GetTipo() <= SubObjeto)
            if (ZCTreeItem* hallado = FindMapObjeto(objeto, hijo))
                return hallado;
    return nullptr;
}

void ZCInspectorErroresModel::OnUpdateView(ZCView*, int code, void* a1, void*, void*, void*, void*, void*)
{
    if (code == NotificacionPreRecargaProyecto || code == NotificacionRecargaProyecto) {
        if (m_caja == a1)
            Init(m_caja); // all objects become others
        return;
    }
    if (code != NotificacionPreBorrar || !a1)
        return;
    // This notice comes before the deletion, so the object can still be found through its row.
    for (const ZCTreeItem* item : m_raizArbol->GetChilds()) {
        if (item->GetTipo() != Objeto || GetMapObjetoDelItem(item) != a1)
            continue;
        const int row = item->GetRow();
        beginRemoveRows(QModelIndex(), row, row);
        // Just the row goes; its info stays in m_errores until the next Pon.
        m_raizArbol->DeleteChild(row);
        endRemoveRows();
        // An analysis at this point would still find the object that is being deleted, so it waits
        // for the event loop.
        if (m_raizArbol->GetNumChilds() == 0) // once the object has gone
            QMetaObject::invokeMethod(
                this,
                [this] {
                    // The box may have been changed, or rows may have come, since this was queued.
                    if (m_caja && m_raizArbol->GetNumChilds() == 0)
                        SetCaja(m_caja);
                },
                Qt::QueuedConnection);
        // The list being walked has just lost a row and the item is destroyed, so the loop cannot
        // go on.
        return;
    }
}

QVariant ZCInspectorErroresModel::DatoObjetoConErrores(const ZCTreeItem* item, int columna, int role) const
{
    const ZCMapErrorInfo* info = GetInfo(item);
    const ZCMapObjeto* objeto = GetMapObjetoDelItem(item);
    // Icon and identifier come from the info, so they still show when the object can no longer be
    // found; the name needs the object.
    if (role == Qt::DecorationRole && columna == 0)
        return GetGestorRecursos()->GetIcono(info->GetTipo());
    if (role != Qt::DisplayRole)
        return {};
    if (columna == 0)
        return info->GetIdentificador().GetTexto();
    if (columna != 1 || !objeto)
        return {};
    return objeto->GetTipo() == moTrigger       ? GetTituloObjeto(objeto)
           : objeto->GetTipo() == moInstruccion ? GetDescripcionPublicaInstruccion(objeto)
                                                : objeto->GetNombre();
}

QVariant ZCInspectorErroresModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid() || !m_caja)
        return {};
    const ZCTreeItem* item = GetItem(index);
    const int tipo = item->GetTipo();
    const int columna = index.column();
    if (role == Qt::FontRole) {
        QFont fuente;
        fuente.setWeight(tipo == Objeto ? QFont::Bold : QFont::Normal);
        if (tipo >= SinErrores)
            fuente.setPointSize(fuente.pointSize() + 5);
        return fuente;
    }
    if (tipo <= SubObjeto)
        return DatoObjetoConErrores(item, columna, role);
    if (tipo == Propiedad) {
        const ZCMapErrorInfo* info = GetInfo(item->GetParent());
        // A position beyond the list gives an empty error instead of a failure.
        const QPair<int, QString> error = info->GetErroresPropiedades().value(int(quintptr(item->GetData())));
        if (role == Qt::ForegroundRole) {
            const QPalette paleta = QGuiApplication::palette();
            return ZCTonos::EsOscura(paleta) ? ZCTonos::Error(paleta) : QColor(128, 0, 0);
        }
        // The qt tag makes the tooltip rich text, which Qt wraps. The message is escaped so that a
        // "<" in it is shown and not read as markup.
        if (role == Qt::ToolTipRole) // some are longer than the panel is wide
            return QString(QLatin1String("<qt>") + error.second.toHtmlEscaped());
        if (role != Qt::DisplayRole)
            return {};
        if (columna == 1)
            return error.second;
        if (!GetMapObjetoDelItem(item))
            return {};
        // These two codes are the error info's own, so they get their names here before the
        // property names of the type are asked.
        if (error.first == ZCMapErrorInfo::origen)
            return tr("Origen");
        if (error.first == ZCMapErrorInfo::destino)
            return tr("Destino");
        QString nombre;
        ZCMapObjeto::GetNombrePropiedad(info->GetTipo(), error.first, nombre);
        return nombre;
    }
    // From here on the row is one of the three messages, which have no info behind them.
    const bool sinErrores = tipo == SinErrores;
    if (role == Qt::DecorationRole && columna == 0)
        return GetGestorRecursos()->GetIcono(sinErrores ? ZCGestorRecursos::tr_selsi : ZCGestorRecursos::tg_refrescar);
    if (role != Qt::DisplayRole)
        return {};
    if (columna == 0)
        return sinErrores ? tr("OK") : QStringLiteral("?");
    return sinErrores            ? tr("No se han encontrado errores")
           : tipo == SinServidor ? tr("El servidor no contesta, y otros pueden haber guardado errores")
                                 : tr("Refrescar para buscar errores");
}

#include "moc_ZCInspectorErroresModel.cpp"
