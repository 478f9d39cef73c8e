/*
 * Feeds the lists of twelve kinds of parts from one static table, whose entries hold column
 * captions and small functions that turn a part into a text or an icon. The constructor looks up
 * the entry for its kind once, keeps a reference to it and builds the headers from it. After that,
 * data finds the part through the base model, picks the column and calls the function for the
 * role. The identifier is common to all the kinds, so it is not in the table, and view column n is
 * table column n - 1.
 */
#include "devgui/process/ZCOrdenFisicoPartesModel.h"

#include "core/kinds/Campo.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Control.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/Dock.h"
#include "core/kinds/Drop.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/SeccionInforme.h"
#include "core/kinds/Variable.h"
#include "devgui/widgets/ZCGestorRecursos.h"

using Parte = const ZCMapObjeto*;
using Dato = QVariant (*)(Parte);

/// One column behind the identifier.
struct ColumnaDePartes
{
    // Only marked for translation in the table. The constructor passes it through tr for each new
    // model, as a text translated here would stay in the language of the table's first use.
    const char* titulo;
    Dato texto;
    // Null for a column without icons, so test it before the call.
    Dato icono = nullptr;
    // Qt alignment flags as an int, where 0 leaves the alignment to the view.
    int lado = 0;
};

struct PartesDeUnTipo
{
    EMITipoMapObjeto kind;
    Dato icono; ///< beside the identifier
    QVector<ColumnaDePartes> columnas;
};

static QVariant Icono(EMITipoMapObjeto kind) { return GetGestorRecursos()->GetIcono(kind); }

// Dato is a plain function pointer and cannot carry a kind with it. As a template argument the
// kind makes a separate function of each use.
template<EMITipoMapObjeto kind>
static QVariant IconoDelTipo(Parte)
{
    return Icono(kind);
}

/// The icon of whose path `pon` says.
template<class F>
static QVariant IconoDeRuta(F pon)
{
    // The path getters write into a string they are given, which is why `pon` fills a local one.
    // The lambdas in the table that call this capture nothing themselves, and so still convert to
    // Dato.
    QString ruta;
    pon(ruta);
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

/// A formula with the names of boxes, or the object's name when it has none.
static QString ContenidoONombre(Parte o, const ZCFormula& contenido)
{
    if (contenido.GetTexto().isEmpty())
        return o->GetNombre();
    QString texto;
    ZCFormula::CambiaIdCajaPorNombreCaja(contenido.GetTexto(), texto);
    return texto;
}

// Pareja(120, 80) gives "(120, 80)". The pattern goes through tr, so a translation may choose
// other signs.
static QString Pareja(int a, int b) { return ZCOrdenFisicoPartesModel::tr("(%1, %2)").arg(a).arg(b); }

// An empty reference gives an invalid QVariant and with it a blank cell.
static QVariant TextoRef(const ZCIdentificadorRef& ref)
{
    return ref.IsEmpty() ? QVariant() : QVariant(ref.ObtenerIDLegible());
}

// The kind must have an entry in the table, as the result of the search is dereferenced at once.
// The reference stays valid until the program ends, because the table is static.
const PartesDeUnTipo& ZCOrdenFisicoPartesModel::GetPartes(EMITipoMapObjeto kind)
{
    constexpr int derecha = Qt::AlignRight | Qt::AlignVCenter;
    // The order of the entries is free, but the columns within one appear as they stand here. The
    // resize letters in ZCOrdenFisicoTabView.cpp count the same columns with the identifier in
    // front: "SICC" for moControl is identifier, contents, position and size. Whoever adds a
    // column here adds a letter there.
    static const QVector<PartesDeUnTipo> listas = {
        {moCampo,
         [](Parte o) { return IconoDeRuta([o](QString& ruta) { GetMimeSourceIcosCampo(o, ruta); }); },
         {{QT_TR_NOOP("Tipo"), [](Parte o) -> QVariant { return GetDescripcionTipoCampo(o); }},
          {QT_TR_NOOP("Longitud"), [](Parte o) -> QVariant { return GetLongitudCampo(o); }, nullptr, derecha}}},
        {moIndice,
         [](Parte o) { return IconoDeRuta([o](QString& ruta) { GetMimeSourceIcosIndice(o, ruta); }); },
         {{QT_TR_NOOP("Tipo"), [](Parte o) -> QVariant { return GetDescripcionTipoIndice(o); }},
          {QT_TR_NOOP("Partes"), [](Parte o) -> QVariant { return NumeroPartesIndice(o); }, nullptr, derecha}}},
        {moParteIndice,
         IconoDelTipo<moParteIndice>,
         {{QT_TR_NOOP("Modo"), [](Parte o) -> QVariant { return GetDescripcionModoParteIndice(o); }},
          {QT_TR_NOOP("Campo"),
           [](Parte o) -> QVariant {
               // Looked up once and tested, so that a part whose field is not found shows a
               // question mark.
               const ZCMapObjeto* campo = GetMapCampoParte(o);
               return campo ? campo->GetIdentificador().GetTexto() : QStringLiteral("?");
           },
           nullptr, Qt::AlignCenter}}},
        {moVariable,
         [](Parte o) {
             return IconoDeRuta(
                 [o](QString& ruta) { GetMimeSourceIcosTipoVariable(GetTipoVariable(o), ruta, GetArrayVariable(o)); });
         },
         {{QT_TR_NOOP("Nombre"), [](Parte o) -> QVariant { return o->GetNombre(); }},
          {QT_TR_NOOP("Tipo"), [](Parte o) -> QVariant { return GetDescripcionTipoVariable(o); }}}},
        {moControl,
         [](Parte o) {
             return IconoDeRuta([o](QString& ruta) { GetMimeSourceIcosTipoControl(GetTipoControl(o), ruta); });
         },
         {{QT_TR_NOOP("Contenido"), [](Parte o) -> QVariant { return ContenidoONombre(o, GetContenidoControl(o)); }},
          {QT_TR_NOOP("Posición"), [](Parte o) -> QVariant { return ' ' + Pareja(GetXControl(o), GetYControl(o)); },
           nullptr, derecha},
          {QT_TR_NOOP("Tamaño"),
           [](Parte o) -> QVariant { return ' ' + Pareja(GetAnchoControl(o), GetAltoControl(o)); }, nullptr, derecha}}},
        {moSeccionInforme,
         IconoDelTipo<moSeccionInforme>,
         {{QT_TR_NOOP("Tipo"), [](Parte o) -> QVariant { return GetDescripcionTipoSeccionInforme(o); }},
          {QT_TR_NOOP("Tamaño"),
           [](Parte o) -> QVariant { return Pareja(GetAnchoSeccionInforme(o), GetAltoSeccionInforme(o)); }}}},
        {moControlInforme,
         [](Parte o) {
             return IconoDeRuta(
                 [o](QString& ruta) { GetMimeSourceIcosTipoControlInforme(GetTipoControlInforme(o), ruta); });
         },
         {{QT_TR_NOOP("Contenido"),
           [](Parte o) -> QVariant { return ContenidoONombre(o, GetContenidoControlInforme(o)); }},
          {QT_TR_NOOP("Posición"),
           [](Parte o) -> QVariant { return ' ' + Pareja(GetXControlInforme(o), GetYControlInforme(o)); }, nullptr,
           derecha},
          {QT_TR_NOOP("Tamaño"),
           [](Parte o) -> QVariant { return ' ' + Pareja(GetAnchoControlInforme(o), GetAltoControlInforme(o)); },
           nullptr, derecha}}},
        {moComponenteBusqueda,
         IconoDelTipo<moComponenteBusqueda>,
         {{QT_TR_NOOP("Indice"),
           [](Parte o) -> QVariant {
               // Complexity 1 shows the complex index; all other values show the plain one.
               return int(GetComplejidadIndiceComponenteBusqueda(o)) == 1
                          ? GetIndiceComplejoComponenteBusqueda(o).GetTexto()
                          : GetIndiceComponenteBusqueda(o).GetTexto();
           }},
          {QT_TR_NOOP("Modo"), [](Parte o) -> QVariant { return GetDescripcionModoComponenteBusqueda(o); }}}},
        {moIndiceLocalizador,
         IconoDelTipo<moIndiceLocalizador>,
         {{QT_TR_NOOP("Indice"), [](Parte o) -> QVariant { return GetIndiceIndiceLocalizador(o).GetTexto(); }},
          {QT_TR_NOOP("Formulario"), [](Parte o) { return TextoRef(GetFormularioIndiceLocalizador(o)); }}}},
        {moEventoConnect,
         IconoDelTipo<moEventoConnect>,
         {{QT_TR_NOOP("Control"), [](Parte o) -> QVariant { return GetIDCompuestoControlEventoConnect(o); }},
          {QT_TR_NOOP("Señal"), [](Parte o) -> QVariant { return GetDescripcionSignalEventoConnect(o); }},
          {QT_TR_NOOP("Manejador de evento"), [](Parte o) -> QVariant { return GetIDSlotEventoConnect(o).GetTexto(); },
           [](Parte o) { return GetIDSlotEventoConnect(o).IsEmpty() ? QVariant() : Icono(moEventoSlot); }}}},
        {moDock,
         IconoDelTipo<moDock>,
         {{QT_TR_NOOP("Objeto"), [](Parte o) { return TextoRef(GetIdObjetoDock(o)); },
           [](Parte o) {
               // The icon is that of the kind the reference names, not of the dock. A value that
               // is no kind gets no icon.
               const EMITipoMapObjeto kind = GetIdObjetoDock(o).GetTipo();
               return EsTipoMapObjeto(kind) ? Icono(kind) : QVariant();
           }},
          {QT_TR_NOOP("Posición"), [](Parte o) -> QVariant { return GetDescripcionPosicionDock(o); }}}},
        {moDrop,
         IconoDelTipo<moEventoConnect>,
         {{QT_TR_NOOP("Origen"), [](Parte o) { return TextoRef(GetTablaOrigenDrop(o)); },
           [](Parte o) { return GetTablaOrigenDrop(o).IsEmpty() ? QVariant() : Icono(moTabla); }},
          {QT_TR_NOOP("Proceso"), [](Parte o) { return TextoRef(GetProcesoDrop(o)); },
           [](Parte o) { return GetProcesoDrop(o).IsEmpty() ? QVariant() : Icono(moProceso); }}}},
    };
    return *std::find_if(listas.cbegin(), listas.cend(), [kind](const PartesDeUnTipo& l) { return l.kind == kind; });
}

ZCOrdenFisicoPartesModel::ZCOrdenFisicoPartesModel(EMITipoMapObjeto kind, QObject* parent)
    : ZCOrdenFisicoModel(parent), m_partes(GetPartes(kind))
{
    // Header 0 is the identifier and the captions follow, in step with the column arithmetic in
    // data.
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador)};
    for (const ColumnaDePartes& columna : m_partes.columnas)
        m_titulosColumnas.append(tr(columna.titulo));
}

QVariant ZCOrdenFisicoPartesModel::data(const QModelIndex& index, int role) const
{
    Parte o = GetSubobjeto(index);
    // The identifier takes column 0, so an entry with two columns allows 0, 1 and 2. Column 3 is
    // turned away here, before at() is asked for element 2 of two.
    if (!o || index.column() > m_partes.columnas.size())
        return {};
    // Lets column 0 go through the same code as the others. It has neither icon nor alignment of
    // its own.
    static const ColumnaDePartes identificador = {nullptr,
                                                  [](Parte o) -> QVariant { return o->GetIdentificador().GetTexto(); }};
    const ColumnaDePartes& columna = index.column() ? m_partes.columnas.at(index.column() - 1) : identificador;
    // Beside the identifier stands the icon of the kind's entry, elsewhere that of the column.
    const Dato icono = index.column() ? columna.icono : m_partes.icono;
    switch (role) {
    case Qt::DisplayRole: return columna.texto(o);
    case Qt::DecorationRole: return icono ? icono(o) : QVariant();
    case Qt::TextAlignmentRole: return columna.lado ? columna.lado : QVariant();
    }
    return {};
}

#include "moc_ZCOrdenFisicoPartesModel.cpp"
