/*
 * Shows a tree of projects with their logical printers, and for each printer its connection and
 * paper source. CargarNodo builds the two levels; data and flags ask the manager each time by the
 * printer's full ID, so there is no copy to keep up to date. The setters write to the manager and
 * then emit dataChanged, which makes the views ask again.
 */
#include "clientgui/reports/ZCImpresorasLogicasTreeModel.h"

#include "clientgui/reports/ZCGestorImpresorasLogicas.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QPixmap>

// By QPrinter::PaperSource.
static const char* const origenesPapel[] = {QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "OnlyOne"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "Lower"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "Middle"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "Manual"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "Envelope"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "EnvelopeManual"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "Auto"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "Tractor"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "SmallFormat"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "LargeFormat"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "LargeCapacity"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "Cassette"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "FormSource"),
                                            QT_TRANSLATE_NOOP("ZCImpresorasLogicasTreeModel", "MaxPageSource")};

ZCImpresorasLogicasTreeModel::ZCImpresorasLogicasTreeModel(QObject* padre) : ZCTreeModel(padre)
{
    // The titles follow the order of EColumna.
    m_titulosColumnas << tr("Impresora lógica") << tr("Conectada a") << tr("Origen del papel");
}

// The delegate compares the chosen entry with this text to recognise a disconnection, so both have
// to take it from here.
QString ZCImpresorasLogicasTreeModel::GetTextoSinConexion() { return tr("Sin conectar"); }

QStringList ZCImpresorasLogicasTreeModel::GetOrigenesPapel()
{
    QStringList textos;
    // The table holds only marked source texts; they are translated here, at each call, in the
    // order of the paper source values.
    for (const char* origen : origenesPapel)
        textos << tr(origen);
    return textos;
}

void ZCImpresorasLogicasTreeModel::CargarNodo(ZCTreeItem* item) const
{
    // The type given to AddChild decides how the item's data is cast later: Proyecto means a
    // ZCMapCaja, Impresora a ZCMapObjeto. Printers get no children.
    if (item == m_raizArbol) {
        for (const QString& proyecto : GetGestorImpresorasLogicas()->GetProyectos()) {
            // A project for which there is no box is left out of the tree.
            if (ZCMapCaja* caja = GetEstibador()->GetCaja(proyecto))
                item->AddChild(caja, Proyecto);
        }
    } else if (item->GetTipo() == Proyecto) {
        QList<const ZCMapObjeto*> impresoras;
        static_cast<ZCMapCaja*>(item->GetData())->GetAllObjetos(moImpresoraLogica, impresoras);
        for (const ZCMapObjeto* impresora : qAsConst(impresoras))
            item->AddChild(const_cast<ZCMapObjeto*>(impresora), Impresora);
    }
}

bool ZCImpresorasLogicasTreeModel::EsImpresora(const QModelIndex& indice) const
{
    // Has to be asked before RefDeImpresora wherever an index comes from outside, as it rules out
    // invalid indexes and project rows.
    return indice.isValid() && GetItem(indice)->GetTipo() == Impresora;
}

static ZCIdentificadorRef RefDeImpresora(const ZCTreeItem* item)
{
    // The cast is unchecked, so the item must be of type Impresora.
    return static_cast<const ZCMapObjeto*>(item->GetData())->GetFullID();
}

QVariant ZCImpresorasLogicasTreeModel::data(const QModelIndex& indice, int papel) const
{
    if (!indice.isValid() || (papel != Qt::DisplayRole && papel != Qt::DecorationRole))
        return {};
    const ZCTreeItem* item = GetItem(indice);
    const bool texto = papel == Qt::DisplayRole;
    // A project row has a name and an icon in the first column and nothing in the others.
    if (item->GetTipo() == Proyecto) {
        const auto* caja = static_cast<const ZCMapCaja*>(item->GetData());
        if (indice.column() != Nombre)
            return {};
        if (texto)
            return caja->GetNombre();
        constexpr int tamano = 32;
        const ZCImagen* icono = caja->GetMainIco(tamano);
        // The project's own image comes first; without one, the icon is looked up by the path that
        // the box gives for its type.
        if (icono && !icono->isNull())
            return QPixmap::fromImage(icono->GetImage());
        QString ruta;
        caja->GetNameMimeSourceCajaTipo(ruta, 0);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    ZCGestorImpresorasLogicas::Conexion conexion;
    // From here on the item is a printer. The result tells whether it is connected, and conexion
    // receives the printer name and paper source.
    const bool conectada = GetGestorImpresorasLogicas()->GetPrinter(RefDeImpresora(item), conexion);
    switch (indice.column()) {
    case Nombre:
        return texto ? QVariant(static_cast<const ZCMapObjeto*>(item->GetData())->GetNombre())
                     : QVariant(GetGestorRecursos()->GetIcono(moImpresoraLogica));
    case Conexion:
        if (!texto)
            return GetGestorRecursos()->GetIcono(conectada ? ZCGestorRecursos::tg_imprimir
                                                           : ZCGestorRecursos::tg_delete);
        return conectada ? conexion.impresora : GetTextoSinConexion();
    case Origen:
        if (!texto)
            return {};
        // The table names the values 0 to 13, so 6 is shown as "Auto"; a value outside it, such as
        // 20, appears as a plain number.
        return conexion.origenPapel >= 0 && conexion.origenPapel < int(std::size(origenesPapel))
                   ? tr(origenesPapel[conexion.origenPapel])
                   : QString::number(conexion.origenPapel);
    default: return {};
    }
}

Qt::ItemFlags ZCImpresorasLogicasTreeModel::flags(const QModelIndex& indice) const
{
    Qt::ItemFlags banderas = ZCTreeModel::flags(indice);
    if (!EsImpresora(indice))
        return banderas;
    ZCGestorImpresorasLogicas::Conexion conexion;
    // The paper source is stored together with a connection, so it can be edited only while there
    // is one. The name is not editable itself: setFlag takes the flag away, and buddy leads to the
    // connection.
    const bool editable = indice.column() == Conexion ||
                          (indice.column() == Origen &&
                           GetGestorImpresorasLogicas()->GetPrinter(RefDeImpresora(GetItem(indice)), conexion));
    banderas.setFlag(Qt::ItemIsEditable, editable);
    return banderas;
}

QModelIndex ZCImpresorasLogicasTreeModel::buddy(const QModelIndex& indice) const
{
    // Qt asks for the buddy when editing is about to start, so a double click on the name opens
    // the editor of the column beside it.
    return indice.isValid() && indice.column() == Nombre ? indice.siblingAtColumn(Conexion) : indice;
}

void ZCImpresorasLogicasTreeModel::setDataConexion(const QModelIndex& indice, const QString& impresora)
{
    if (!EsImpresora(indice))
        return;
    const ZCIdentificadorRef ref = RefDeImpresora(GetItem(indice));
    ZCGestorImpresorasLogicas::Conexion conexion;
    // Read before anything is changed, since the paper source is carried over to the newly chosen
    // printer.
    GetGestorImpresorasLogicas()->GetPrinter(ref, conexion);
    QPrinterInfo info;
    // Choosing again what is there does not disconnect a printer that is away for a moment.
    if (!impresora.isEmpty() && impresora == conexion.impresora)
        return;
    // The name stored is the one the system reports for the printer found.
    if (!impresora.isEmpty() && ZCGestorImpresorasLogicas::SystemBuscarPrinter(impresora, info))
        GetGestorImpresorasLogicas()->AddPrinter(ref, info.printerName(), conexion.origenPapel);
    else
        GetGestorImpresorasLogicas()->RemovePrinter(ref);
    // The whole row is announced, because the connection also decides what the paper source column
    // shows and whether it can be edited.
    emit dataChanged(indice.siblingAtColumn(Nombre), indice.siblingAtColumn(Origen));
}

void ZCImpresorasLogicasTreeModel::setPaperSource(const QModelIndex& indice, int origen)
{
    ZCGestorImpresorasLogicas::Conexion conexion;
    if (!EsImpresora(indice))
        return;
    const ZCIdentificadorRef ref = RefDeImpresora(GetItem(indice));
    // The printer is added again under its present name with the new source. Without a connection,
    // or with the same source, nothing is written.
    if (GetGestorImpresorasLogicas()->GetPrinter(ref, conexion) && conexion.origenPapel != origen)
        GetGestorImpresorasLogicas()->AddPrinter(ref, conexion.impresora, origen);
    emit dataChanged(indice, indice);
}

#include "moc_ZCImpresorasLogicasTreeModel.cpp"
