/*
 * Works out once which kinds the box accepts and sorts them by name, then offers them either as a
 * flat list or under fixed groups. CargarNodo builds the nodes, each holding just a number: the
 * group's bit or the kind, told apart by the node type. Changing the icon size or the layout
 * rebuilds the tree through Rellena, so views lose their selection and expanded rows. The texts
 * and icons are looked up in data() when asked for.
 */
#include "devgui/pickers/ZCGaleriaObjetosModel.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/Textos.h"
#include "devgui/pickers/NumeroEnNodo.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>
#include <QPalette>

#include <algorithm>

namespace {

// One bit each, so that a mask can name several groups: moProceso is in ggPrincipal and
// ggEjecucion, which gives 2 | 32 = 34.
enum EGrupoGaleria {
    ggDatos = 1,
    ggPrincipal = 2,
    ggInterfaz = 4,
    ggVistas = 8,
    ggBusquedas = 16,
    ggEjecucion = 32,
    ggOtros = 64
};

struct GrupoGaleria
{
    int bit;
    // Untranslated; data() passes it through tr each time it is shown.
    const char* nombre;
    EMITipoMapObjeto icono;
    QList<int> clases;
};

// The order of the table is the order of the rows in the tree. ZCGaleriaObjetos remembers expanded
// groups by row, so it must not vary while the program runs.
const QList<GrupoGaleria>& GetGruposGaleria()
{
    static const QList<GrupoGaleria> grupos = {
        {ggDatos, QT_TRANSLATE_NOOP("ZCGaleriaObjetosModel", "Datos"), moConstante, {moConstante}},
        {ggPrincipal,
         QT_TRANSLATE_NOOP("ZCGaleriaObjetosModel", "Principal"),
         moTabla,
         {moBusqueda, moCola, moConstante, moDibujo, moProceso, moTabla, moTablaEstatica, moVariable, moEsquema, moDll,
          moFicheroAdjunto, moFuncion, moIndiceComplejo, moTuboFicha, moTuboLista}},
        {ggInterfaz,
         QT_TRANSLATE_NOOP("ZCGaleriaObjetosModel", "Interfaz"),
         moDibujo,
         {moDibujo, moSvg, moSvgcontrol, moMarco, moMenu, moMenuArbol, moToolbar, moAction}},
        {ggVistas,
         QT_TRANSLATE_NOOP("ZCGaleriaObjetosModel", "Vistas de datos"),
         moCasillero,
         {moArbol, moBlocFormularios, moCasillero, moFormulario, moInforme, moMultiVista, moRejilla, moMultipanel,
          moCoverFlow, moAlternadorLista, moComboBox, moListView, moPVCListaQML, moTitanGrid, moFormularioQML}},
        {ggBusquedas,
         QT_TRANSLATE_NOOP("ZCGaleriaObjetosModel", "Búsquedas"),
         moBusqueda,
         {moCesta, moBusqueda, moLupa, moLocalizador}},
        {ggEjecucion,
         QT_TRANSLATE_NOOP("ZCGaleriaObjetosModel", "Ejecución"),
         moDemonio,
         {moCola, moFuncion, moProceso, moTuboFicha, moTuboLista}},
        {ggOtros,
         QT_TRANSLATE_NOOP("ZCGaleriaObjetosModel", "Otros objetos"),
         moDll,
         {moEsquema, moDll, moFicheroAdjunto, moDispositivoSerie, moProtocoloTCP, moProtocoloUDP, moImpresoraLogica}},
    };
    return grupos;
}

QString NombreParaOrden(int kind)
{
    QString nombre;
    ZCMapObjeto::GetMapInfoNombreSingular(EMITipoMapObjeto(kind), nombre);
    // QString compares by character code, which would put an accented initial after z.
    QuitarAcentos(nombre);
    return nombre;
}

} // namespace

bool fsortTiposMapObjeto(int a, int b) { return NombreParaOrden(a) < NombreParaOrden(b); }

ZCGaleriaObjetosModel::ZCGaleriaObjetosModel(ZCMapCaja* caja, QObject* parent) : ZCTreeModel(parent), m_caja(caja)
{
    m_titulosColumnas.append(tr("Galería de objetos"));
    // Done only here: if the box gains inherited data later, this model keeps its first answer.
    for (int kind = 0; kind < moNumeroDeTipos; ++kind)
        if (EsTipoParaGaleria(EMITipoMapObjeto(kind)))
            m_clases.append(kind);
    // Kinds with equal names stay in the order of the enum.
    std::stable_sort(m_clases.begin(), m_clases.end(), fsortTiposMapObjeto);
}

// Gives 0 for a kind that is in no group; CargarNodo then finds it a place.
int ZCGaleriaObjetosModel::GetMascaraGruposGaleria(EMITipoMapObjeto kind)
{
    int mascara = 0;
    for (const GrupoGaleria& grupo : GetGruposGaleria())
        if (grupo.clases.contains(kind))
            mascara |= grupo.bit;
    return mascara;
}

bool ZCGaleriaObjetosModel::EsTipoParaGaleria(EMITipoMapObjeto kind) const
{
    if (ZCMapObjeto::EsObjetoAuto(kind) || !ZCMapObjeto::EsMainObjeto(kind) || ZCMapObjeto::ImpedirAltaManual(kind))
        return false;
    switch (m_caja->GetTipo()) {
    case ZCMapCaja::cajaDatos: return ZCMapObjeto::EsParaCajaDeDatos(kind);
    case ZCMapCaja::cajaAplicacion:
        // A kind tied to a table needs one to work on, so it is offered only if it may go without
        // or if the box inherits data.
        return ZCMapObjeto::EsParaCajaDeObjetos(kind) &&
               (ZCMapObjeto::PermiteTablaVacia(kind) || !ZCMapObjeto::EsObjetoAsociadoTabla(kind) ||
                m_caja->HayHerenciaDeDatos());
    // Boxes of other types offer no kinds at all.
    default: return false;
    }
}

void ZCGaleriaObjetosModel::Rellena()
{
    beginResetModel();
    // Stays between the begin and end of the reset, as the old nodes go away and indexes to them
    // are no longer valid.
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
}

void ZCGaleriaObjetosModel::SetSizeIcono(signed char tamano)
{
    // Avoids a reset that would cost the views their selection. SetVistaLineal has no such check
    // and always resets.
    if (tamano == m_tamano)
        return;
    m_tamano = tamano;
    Rellena();
}

void ZCGaleriaObjetosModel::SetVistaLineal(bool lineal)
{
    m_lineal = lineal;
    Rellena();
}

void ZCGaleriaObjetosModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (nodo == m_raizArbol && !m_lineal) {
        const bool deDatos = m_caja->GetTipo() == ZCMapCaja::cajaDatos;
        for (const GrupoGaleria& grupo : GetGruposGaleria())
            if ((grupo.bit == ggPrincipal) == deDatos)
                nodo->AddChild(DatoDeNumero(grupo.bit), NodoGrupo);
        return;
    }
    if (nodo != m_raizArbol && nodo->GetTipo() != NodoGrupo)
        return;
    // The root comes this far only in the flat list, where m_lineal lets every kind in and the
    // group number is not used.
    const int grupo = nodo == m_raizArbol ? 0 : NumeroDe(nodo);
    for (int clase : m_clases) {
        const auto kind = EMITipoMapObjeto(clase);
        const int mascara = GetMascaraGruposGaleria(kind);
        // Kinds that no group lists would otherwise be missing from the tree: they go to
        // ggPrincipal in data boxes and to ggOtros in application boxes.
        const bool sinGrupo = !mascara && ((grupo == ggPrincipal && ZCMapObjeto::EsParaCajaDeDatos(kind)) ||
                                           (grupo == ggOtros && ZCMapObjeto::EsParaCajaDeObjetos(kind)));
        // For moProceso under ggEjecucion, 34 & 32 is 32, so it is added; under ggVistas, 34 & 8
        // is 0, so it is not. The node is marked as loaded because a kind has no children.
        if (m_lineal || mascara & grupo || sinGrupo)
            nodo->AddChild(DatoDeNumero(kind), NodoClase)->SetCargado(true);
    }
}

QModelIndex ZCGaleriaObjetosModel::GetIndexTipoMapObjeto(EMITipoMapObjeto kind) const
{
    // Kinds are at the top in the flat list and one level down in groups, so both levels are
    // searched. For moNinguno the loop does not start.
    for (int fila = 0; kind != moNinguno && fila < rowCount(); ++fila) {
        const QModelIndex primera = index(fila, 0);
        if (GetTipoMapObjeto(primera) == kind)
            return primera;
        for (int hija = 0; hija < rowCount(primera); ++hija)
            if (GetTipoMapObjeto(index(hija, 0, primera)) == kind)
                return index(hija, 0, primera);
    }
    return {};
}

EMITipoMapObjeto ZCGaleriaObjetosModel::GetTipoMapObjeto(const QModelIndex& indice) const
{
    // The node type has to be checked, because a group's bit, such as 1 for ggDatos, could also be
    // read as a kind.
    return indice.isValid() && GetItem(indice)->GetTipo() == NodoClase ? EMITipoMapObjeto(NumeroDe(GetItem(indice)))
                                                                       : moNinguno;
}

QVariant ZCGaleriaObjetosModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid())
        return {};
    const int numero = NumeroDe(GetItem(indice));
    if (GetItem(indice)->GetTipo() == NodoClase) {
        switch (rol) {
        case Qt::DisplayRole:
        case Qt::ToolTipRole: {
            QString nombre;
            ZCMapObjeto::GetMapInfoNombreSingular(EMITipoMapObjeto(numero), nombre);
            return nombre;
        }
        case Qt::DecorationRole: return GetGestorRecursos()->GetIcono(EMITipoMapObjeto(numero), m_tamano);
        case Qt::TextAlignmentRole: return m_alineacion;
        default: return {};
        }
    }
    const QList<GrupoGaleria>& grupos = GetGruposGaleria();
    // Always finds one: only group nodes get here, and their numbers were taken from this same
    // table.
    const auto grupo =
        std::find_if(grupos.begin(), grupos.end(), [numero](const GrupoGaleria& g) { return g.bit == numero; });
    switch (rol) {
    case Qt::DisplayRole: return tr(grupo->nombre);
    case Qt::DecorationRole: return GetGestorRecursos()->GetIcono(grupo->icono, m_tamano);
    case Qt::BackgroundRole: return QPalette().brush(QPalette::AlternateBase);
    case Qt::FontRole: {
        QFont fuente;
        fuente.setBold(true);
        return fuente;
    }
    default: return {};
    }
}

#include "moc_ZCGaleriaObjetosModel.cpp"
