/*
 * Presents the parts of a table (fields, indexes, triggers, variables and others) as rows with
 * five columns, where the meaning of a column depends on the kind of part. Reading goes from data
 * to free functions that give text, a typed value or an icon; writing goes from setData through
 * one undoable cell change. GetPropiedadMapInfo links both sides by naming the property behind a
 * cell. New parts are created in the object first and get their row afterwards in AnadeFila.
 */
#include "devgui/datamodel/ZCMapTablaModel.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/Historico.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "devgui/datamodel/CambiaCelda.h"
#include "devgui/widgets/ZCGestorRecursos.h"

namespace {

// The titles in the constructor follow this order, and GetPropiedadComun casts the first two
// values to EPropiedadComun.
enum EColumnaTabla { columnaIdParte, columnaNombreParte, columnaTipoParte, columnaLongitudParte, columnaEnlaceParte };

QString TextoEnlaceCampo(const ZCMapObjeto* campo)
{
    // Yields an empty text for a field without a link. Otherwise the kind of link comes first and
    // the target table, if one is known, follows after an arrow: a kind "K" with table "T" reads
    // "K -> T". A cpHermanoContiguo link has no table to name.
    const EMITipoCampoPuntero tipo = GetTipoCampoPuntero(campo);
    if (tipo == cpNinguno)
        return QString();
    const QString enlace = GetDescripcionTipoCampoPuntero(campo);
    const QString tabla = tipo == cpEstatica          ? GetIDLegibleTablaEstaticaEnlazada(campo)
                          : tipo == cpHermanoContiguo ? QString()
                                                      : GetIDLegibleTablaEnlazada(campo);
    return tabla.isEmpty() ? enlace : enlace + QLatin1String(" -> ") + tabla;
}

QVariant TextoTipoParte(const ZCMapObjeto* parte)
{
    switch (parte->GetTipo()) {
    case moVariable: return GetDescripcionTipoVariable(parte);
    case moIndice: return GetDescripcionTipoIndice(parte);
    case moCampo:
        // A field of type tcObjeto shows two descriptions with a space between them, since the
        // field type alone doesn't tell which object it holds.
        return GetTipoCampo(parte) == tcObjeto
                   ? GetDescripcionTipoCampo(parte) + QLatin1Char(' ') + GetDescripcionTipoCampoObjeto(parte)
                   : GetDescripcionTipoCampo(parte);
    default: return QVariant();
    }
}

QVariant TextoParte(const ZCMapObjeto* parte, int columna)
{
    const EMITipoMapObjeto kind = parte->GetTipo();
    switch (columna) {
    case columnaIdParte:
        // A trigger shows its type in the identifier column, while the edit value in ValorParte is
        // still its identifier.
        return kind == moTrigger ? GetDescripcionTipoTrigger(parte) : parte->GetIdentificador().GetTexto();
    case columnaNombreParte: return parte->GetNombre();
    case columnaTipoParte: return TextoTipoParte(parte);
    case columnaLongitudParte:
        // Indexes show a key length here too, but GetTipoDato offers an editor for the length of
        // fields alone.
        return kind == moCampo    ? QString::number(GetLongitudCampo(parte))
               : kind == moIndice ? QString::number(GetLongitudClaveIndice(parte))
                                  : QVariant();
    case columnaEnlaceParte:
        // Both values go into one arg() call, so a "%2" inside the identifier of the table is not
        // taken for a placeholder.
        return kind == moCampo       ? TextoEnlaceCampo(parte)
               : kind == moHistorico ? ZCMapTablaModel::tr("%1 Indice: %2")
                                           .arg(GetIDLegibleTablaHistorico(parte), GetIndiceHistorico(parte).GetTexto())
                                     : QVariant();
    }
    return QVariant();
}

QVariant ValorParte(const ZCMapObjeto* parte, int columna)
{
    // These are the values an editor starts from. Their types must match what setData takes out
    // again: identifiers and names as their own classes, types and lengths as int.
    const EMITipoMapObjeto kind = parte->GetTipo();
    switch (columna) {
    case columnaIdParte: return QVariant::fromValue(parte->GetIdentificador());
    case columnaNombreParte: return QVariant::fromValue(parte->GetNombres());
    case columnaTipoParte:
        return kind == moCampo      ? int(GetTipoCampo(parte))
               : kind == moIndice   ? int(GetTipoIndice(parte))
               : kind == moVariable ? int(GetTipoVariable(parte))
               : kind == moTrigger  ? int(GetTipoTrigger(parte))
                                    : QVariant();
    case columnaLongitudParte: return kind == moCampo ? GetLongitudCampo(parte) : QVariant();
    }
    return QVariant();
}

QVariant IconoParte(const ZCMapObjeto* parte)
{
    QString ruta;
    switch (parte->GetTipo()) {
    // The first three kinds have icons that depend on their details, so the call fills in a path;
    // other kinds get one icon per kind and return at once.
    case moVariable: GetMimeSourceIcosTipoVariable(GetTipoVariable(parte), ruta, GetArrayVariable(parte)); break;
    case moIndice: GetMimeSourceIcosIndice(parte, ruta); break;
    case moCampo: GetMimeSourceIcosCampo(parte, ruta); break;
    default: return GetGestorRecursos()->GetIcono(parte->GetTipo());
    }
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

} // namespace

ZCMapTablaModel::ZCMapTablaModel(QObject* parent) : ZCMapObjetoModel(parent)
{
    m_titulosColumnas =
        QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre), tr("Tipo"), tr("Long."), tr("Enlace")};
}

const ZCMapObjeto* ZCMapTablaModel::GetParte(const QModelIndex& index) const
{
    // Null for an invalid index and for the table itself, so callers need a single test before
    // they touch a part.
    const ZCMapObjeto* objeto = index.isValid() ? GetMapObjeto(index) : nullptr;
    return objeto != m_objeto ? objeto : nullptr;
}

// Cells

int ZCMapTablaModel::GetTipoDato(const QModelIndex& index) const
{
    const ZCMapObjeto* parte = GetParte(index);
    if (!parte)
        return -1;
    switch (index.column()) {
    case columnaIdParte:
    case columnaNombreParte: return 0;
    case columnaTipoParte: return 1;
    // The length can be edited for fields alone; the link column falls through to -1 for each kind
    // of part.
    case columnaLongitudParte: return parte->GetTipo() == moCampo ? 1 : -1;
    }
    return -1;
}

EPropiedadComun ZCMapTablaModel::GetPropiedadComun(const QModelIndex& index) const
{
    return EPropiedadComun(GetTipoDato(index) == 0 ? index.column() : -1);
}

int ZCMapTablaModel::GetPropiedadMapInfo(const QModelIndex& index) const
{
    // Names the property for the undo step in setData. It can name a property that has no editor:
    // the length of an index gives Indice_LongitudClave here but -1 in GetTipoDato.
    const ZCMapObjeto* parte = GetParte(index);
    const bool tipo = index.column() == columnaTipoParte;
    if (!parte || (!tipo && index.column() != columnaLongitudParte))
        return -1;
    switch (parte->GetTipo()) {
    case moCampo: return tipo ? Campo_Tipo : Campo_Longitud;
    case moIndice: return tipo ? Indice_TipoIndice : Indice_LongitudClave;
    case moVariable: return tipo ? int(Variable_Tipo) : -1;
    case moTrigger: return tipo ? int(Trigger_Tipo) : -1;
    default: return -1;
    }
}

Qt::ItemFlags ZCMapTablaModel::flags(const QModelIndex& index) const
{
    const ZCMapObjeto* parte = GetParte(index);
    const EMITipoMapObjeto kind = parte ? parte->GetTipo() : moNinguno;
    // Without a part the kind is moNinguno and this is false, which also keeps the test below from
    // dereferencing null. Triggers are left out although they have a type.
    const bool editable = kind == moCampo || kind == moIndice || kind == moVariable;
    const Qt::ItemFlags flags = ZCMapObjetoModel::flags(index);
    // What the system has made is made anew at any time.
    return editable && !parte->EsObjetoAuto() ? flags : flags & ~Qt::ItemIsEditable;
}

QVariant ZCMapTablaModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* parte = GetParte(index);
    // The base model answers for rows that are no parts. For parts, roles not listed below give an
    // empty value and don't reach it.
    if (!parte)
        return ZCMapObjetoModel::data(index, role);
    switch (role) {
    case Qt::DisplayRole: return TextoParte(parte, index.column());
    case Qt::EditRole: return ValorParte(parte, index.column());
    case Qt::DecorationRole: return index.column() == 0 ? IconoParte(parte) : QVariant();
    case Qt::TextAlignmentRole:
        return index.column() == columnaLongitudParte ? int(Qt::AlignRight | Qt::AlignVCenter) : QVariant();
    }
    return QVariant();
}

bool ZCMapTablaModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    if (role != Qt::EditRole || !GetParte(index))
        return false;
    ZCMapObjeto* parte = GetMapObjeto(index);
    const int columna = index.column();
    // Renaming or changing a type may alter the rows, and a plain index could then point to
    // another part or to none.
    const QPersistentModelIndex celda(index);
    // Identifier, names and the rest take different paths: a rename has a function of its own,
    // names are a common property, and type and length are looked up by kind. The changes run
    // inside the lambdas, so CambiaCelda can surround them with the undo step and the notices.
    const bool hecho =
        columna == columnaIdParte       ? RenombraCelda(m_pila, parte, valor.value<ZCIdentificadorPrimario>(), m_vista)
        : columna == columnaNombreParte ? CambiaCelda(m_pila, parte, pcNombre, m_vista,
                                                      [&] { parte->SetNombres(valor.value<ZCStringsMapIdiomas>()); })
                                        : CambiaCelda(m_pila, parte, GetPropiedadMapInfo(index), m_vista, [&] {
                                              // One column stands for a different property in each
                                              // kind, so the setter is chosen by the kind of the
                                              // part.
                                              const EMITipoMapObjeto kind = parte->GetTipo();
                                              if (columna == columnaLongitudParte) {
                                                  if (kind == moCampo)
                                                      SetLongitudCampo(parte, valor.toInt());
                                              } else if (columna == columnaTipoParte) {
                                                  if (kind == moCampo)
                                                      SetTipoCampo(parte, EMITipoCampo(valor.toInt()));
                                                  else if (kind == moIndice)
                                                      SetTipoIndice(parte, EMITipoIndice(valor.toInt()));
                                                  else if (kind == moVariable)
                                                      SetTipoVariable(parte, EMITipoVariable(valor.toInt()));
                                              }
                                          });
    // The whole row: a length follows the type.
    if (hecho && celda.isValid())
        emit dataChanged(celda.sibling(celda.row(), 0), celda.sibling(celda.row(), columnCount() - 1));
    return hecho;
}

// New parts

ZCMapObjeto* ZCMapTablaModel::AnadeFila(ZCMapObjeto* nuevo)
{
    // The position among parts of the same kind becomes the row in their folder. With fields A and
    // B present and C appended, indexOf gives 2 and C gets the third row.
    QList<const ZCMapObjeto*> hermanos;
    m_objeto->GetObjetos(nuevo->GetTipo(), hermanos);
    // A part that already has a row is left where it is. This happens when newTrigger gets back a
    // trigger that existed before.
    if (!GetItem(nuevo))
        InsertMapObjeto(nuevo, GetItemCarpeta(nuevo->GetTipo()), hermanos.indexOf(nuevo));
    return nuevo;
}

ZCMapObjeto* ZCMapTablaModel::newCampo(EMITipoCampo tipo)
{
    // The folder is tested before anything is created, so an object without fields is not changed
    // and the caller gets null. newIndice and newTrigger keep the same order.
    return GetItemCarpeta(moCampo) ? AnadeFila(CrearCampo(m_objeto, tipo)) : nullptr;
}

ZCMapObjeto* ZCMapTablaModel::newIndice(EMITipoIndice tipo)
{
    return GetItemCarpeta(moIndice) ? AnadeFila(CrearIndice(m_objeto, tipo)) : nullptr;
}

ZCMapObjeto* ZCMapTablaModel::newTrigger(EMITipoTrigger tipo)
{
    return GetItemCarpeta(moTrigger) ? AnadeFila(CrearTriggerTabla(m_objeto, tipo)) : nullptr;
}

ZCMapObjeto* ZCMapTablaModel::newActualizacion(const ZCMapObjeto* campo)
{
    if (!GetItemCarpeta(moActualizacion))
        return nullptr;
    ZCMapObjeto* nueva = m_objeto->NewObjeto(moActualizacion);
    // The new part takes the identifier of the field and is linked to it by that same identifier,
    // so both must come from one field. The field must not be null.
    nueva->SetIdentificador(campo->GetIdentificador(), true);
    SetCampoEnlazadoActualizacion(nueva, campo->GetIdentificador());
    return AnadeFila(nueva);
}

#include "moc_ZCMapTablaModel.cpp"
