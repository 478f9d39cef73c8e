/*
 * Feeds the inspector's two columns and takes back what was edited in the second. data() answers
 * column 0 with names and icons, and passes property rows in column 1 to one getter for common
 * properties or another for those of the object's kind. Each getter gives a readable form for
 * display and the typed value for editing. setData() goes the other way: it checks, opens an undo
 * step and an announcement, stores through the matching Guarda method, and then refreshes the
 * rows. The types put into a variant for editing and taken out when storing must therefore agree.
 */
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"

#include "core/kinds/Campo.h"
#include "core/kinds/Control.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/TipoGuardado.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/script/ZSysInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/formula/ZCTextoFormula.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QScopedValueRollback>

// How the inspector shows what an object holds, and how it stores what was edited.

QString ZCMapObjetoPropertyModel::getDescripcionPropiedades(const QModelIndex& index) const
{
    if (!esNodoPropiedad(index))
        return {};
    // The name of a common property hangs on the property alone; the name of any other has to be
    // asked of the object, since its number counts within that object.
    if (esPropiedadComun(index))
        return ZCMapObjeto::GetNombrePropiedadComun(GetPropiedadComun(index));
    QString nombre;
    static_cast<const ZCMapObjeto*>(GetMapObjeto(index))->GetNombrePropiedad(GetPropiedadMapInfo(index), nombre);
    return nombre;
}

QVariant ZCMapObjetoPropertyModel::data(const QModelIndex& index, int role) const
{
    // Tested before the node's object pointer is touched, because rows of an object on its way out
    // must not be followed to it.
    if (!index.isValid() || m_muriendo)
        return {};
    const ZCTreeItem* item = GetItem(index);
    const auto* objeto = static_cast<const ZCMapObjeto*>(item->GetData());
    if (index.column() == 1) {
        if (role == Qt::ToolTipRole)
            return QString();
        // The getters take only these three roles: the one for common properties treats whatever
        // is neither decoration nor display as editing, so a font or alignment role let through
        // would receive the raw value.
        if (item->GetTipo() != NodoPropiedad ||
            (role != Qt::DisplayRole && role != Qt::DecorationRole && role != Qt::EditRole))
            return {};
        return esPropiedadComun(index) ? getDataPropiedadComun(index, role) : getDataPropiedadMapInfo(index, role);
    }
    if (index.column() != 0)
        return {};
    // Below an object, row 0 is the folder of its own properties and the folders of sub-objects
    // follow, hence the minus one: row 3 is sub-object kind 2. For row 0 and for other nodes `sub`
    // stays moNinguno.
    const EMITipoMapObjeto sub = item->GetTipo() == NodoCarpeta && index.row() > 0
                                     ? ZCMapObjeto::GetTipoSubObjeto(objeto->GetTipo(), index.row() - 1)
                                     : moNinguno;
    if (role == Qt::DecorationRole)
        return sub == moNinguno ? QVariant() : GetGestorRecursos()->GetIcono(sub);
    if (role != Qt::DisplayRole && role != Qt::ToolTipRole)
        return {};
    switch (item->GetTipo()) {
    case NodoPropiedad: return getDescripcionPropiedades(index);
    case NodoObjeto: return objeto->GetIdentificador().GetTexto();
    default: break;
    }
    if (sub == moNinguno)
        return tr("Propiedades");
    QString nombre;
    ZCMapObjeto::GetMapInfoNombrePlural(sub, nombre);
    return nombre;
}

QString ZCMapObjetoPropertyModel::GetNombreEstilosActivos(const QModelIndex& index) const
{
    QStringList nombres;
    ZCMapObjeto::GetDescripcionesEstilos(nombres);
    // Name number n belongs to bit n: a value of 5 has bits 0 and 2 set and gives the first and
    // third names, each followed by a space. The loop stops at 32 because shifting a 32-bit value
    // further is undefined.
    const quint32 estilos = quint32(GetMapObjeto(index)->GetEstilos());
    QString texto;
    for (int bit = 0; bit < nombres.size() && bit < 32; ++bit)
        if (estilos & (1u << bit))
            texto += nombres.at(bit) + QLatin1Char(' ');
    return texto;
}

QVariant ZCMapObjetoPropertyModel::getDataPropiedadComun(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* objeto = GetMapObjeto(index);
    const EPropiedadComun comun = GetPropiedadComun(index);
    if (role == Qt::DecorationRole)
        return comun == pcTablaAsociada ? GetGestorRecursos()->GetIcono(moTabla) : QVariant();
    const bool mostrar = role == Qt::DisplayRole;
    // For editing, each case hands over the type that GuardaPropiedadComun takes out again with
    // value<T>(). If the two differ and Qt has no conversion, value<T>() quietly yields a default
    // value, and that would be stored.
    switch (comun) {
    case pcIdentificador:
        return mostrar ? QVariant(objeto->GetIdentificador().GetTexto())
                       : QVariant::fromValue(objeto->GetIdentificador());
    case pcNombre: return mostrar ? QVariant(objeto->GetNombre()) : QVariant::fromValue(objeto->GetNombres());
    case pcEstilos: return mostrar ? QVariant(GetNombreEstilosActivos(index)) : QVariant(uint(objeto->GetEstilos()));
    case pcComentarios: return objeto->GetComentarios();
    case pcTablaAsociada: {
        const ZCIdentificadorRef ref = GetIdTablaAsociada(objeto);
        return mostrar ? QVariant(ref.ObtenerIDLegible()) : QVariant::fromValue(ref);
    }
    }
    return {};
}

static QString TextoReferencia(const QString& guardado)
{
    ZCIdentificadorRef ref;
    ref.SetID(guardado);
    return ref.ObtenerIDLegible();
}

static const ZCMapObjeto* InstruccionConContrasena(const ZCMapObjeto* objeto, int i)
{
    // Parameters are counted from 1: Instruccion_Parametro1 gives n = 1, and the property five
    // further on gives 6. The kind is tested before the command is asked for, since the same
    // property number may mean something else in another kind.
    const int n = i - Instruccion_Parametro1 + 1;
    return objeto->GetTipo() == moInstruccion && n >= 1 && n <= 6 &&
                   EsContrasenaParamInstruccion(GetComandoInstruccion(objeto), n)
               ? objeto
               : nullptr;
}

/// A password that stands in the solution itself; one that comes from elsewhere may be named.
static bool EsLiteral(const QString& texto)
{
    // A quote anywhere or a digit at the start makes a literal: "abc" in quotes and 12ab do, a
    // bare name does not. The empty test must come first, as at(0) needs a character.
    return texto.contains(QLatin1Char('"')) || (!texto.isEmpty() && texto.at(0).isDigit());
}

/// Data types as the inspector shows them; by the editor kind where that says more.
QVariant ZCMapObjetoPropertyModel::getDataPropiedadMapInfo(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* objeto = GetMapObjeto(index);
    const int i = GetPropiedadMapInfo(index);
    const EMITipoDeDato tipo = objeto->GetTipoDeDatoPropiedad(i);
    // Returned ahead of the masking below: the editor's content is stored again, so handing it the
    // asterisks would overwrite the password with them.
    if (role == Qt::EditRole)
        return GetValor(objeto, i);
    if (role == Qt::DecorationRole) {
        EMITipoMapObjeto kind = moNinguno;
        // A plain reference gets its kind from the property it stands in, while a total reference
        // carries the kind in its own value.
        if (tipo == tdIdentificador || tipo == tdReferencia)
            kind = objeto->GetTipoMapObjetoPropiedad(i);
        else if (tipo == tdReferenciaTotal)
            kind = objeto->Propiedad<ZCIdentificadorTotal>(i).GetTipo();
        return EsTipoMapObjeto(kind) ? GetGestorRecursos()->GetIcono(kind) : QVariant();
    }
    // Comes before the choice by editor kind, so that no branch below shows the text. Reading the
    // property as QString is right only because the first test has found an instruction parameter.
    if (InstruccionConContrasena(objeto, i) && EsLiteral(objeto->Propiedad<QString>(i)))
        return QStringLiteral("***");
    switch (objeto->ResuelveTipoEditorPropiedad(i)) {
    case teLista: return objeto->GetDataPropiedadTextoEnum(i);
    case teListaTextos: return objeto->GetDataPropiedadDescripcionString(i);
    case tePlataformas:
        return ZSysInfo::GetSOStringSelection(ZSysInfo::ePlatformSO(qint16(objeto->variantDataPropiedad(i).toInt())));
    default: return GetTextoPorTipo(objeto, i);
    }
}

QVariant ZCMapObjetoPropertyModel::GetTextoPorTipo(const ZCMapObjeto* objeto, int i) const
{
    // Goes by the type the value is stored as. Colours and images are passed on as themselves
    // rather than as text, and a region shows nothing.
    switch (objeto->GetTipoDeDatoPropiedad(i)) {
    case tdReferencia: return objeto->Propiedad<ZCIdentificadorRef>(i).ObtenerIDLegible();
    case tdReferenciaTotal: return objeto->Propiedad<ZCIdentificadorTotal>(i).ObtenerIDLegible();
    case tdListaTextos: {
        QString texto;
        for (const QString& parte : objeto->Propiedad<QStringList>(i))
            texto += parte + QLatin1Char(' ');
        return texto;
    }
    case tdFormula: return ZCTextoFormula::EnUnaLinea(objeto->Propiedad<ZCFormula>(i));
    case tdListaFormulas: {
        ZCEnumList items;
        objeto->GetItemsPropiedad(i, items);
        return ZCTextoFormula::Resumen(items.textos, objeto->Propiedad<QList<ZCFormula>>(i));
    }
    case tdListaCampoFormula: return ZCTextoFormula::Resumen(objeto->Propiedad<ZCListaCampoFormula>(i));
    case tdBool: return objeto->Propiedad<bool>(i) ? tr("Verdadero") : tr("Falso");
    case tdColor: return QVariant::fromValue(objeto->Propiedad<ZCColor>(i));
    case tdFont: return objeto->Propiedad<ZCFont>(i).getDescripcion();
    case tdImagen: return QVariant::fromValue(objeto->Propiedad<ZCImagen>(i));
    case tdRegion: return {};
    case tdScript: return GetEstibador()->ObtenerPathLegibleFileScript(objeto->Propiedad<QString>(i));
    // A parameter is stored as text whatever it means, so it is read as QString, and the resolved
    // type decides how that text is to be understood.
    case tdParametro: {
        const QString& texto = objeto->Propiedad<QString>(i);
        switch (objeto->ResuelveTipoDeDatoPropiedad(i)) {
        case tdReferencia: return TextoReferencia(texto);
        case tdFormula: return ZCTextoFormula::EnUnaLinea(ZCFormula(texto));
        // Empty text stays empty, so a parameter not filled in does not look like a false one.
        // Otherwise "1" shows as true, and "0" or text that is no number as false, because toInt()
        // then gives 0.
        case tdBool: return texto.isEmpty() ? QVariant(texto) : QVariant(texto.toInt() ? tr("Verdadero") : tr("Falso"));
        case tdScript: return GetEstibador()->ObtenerPathLegibleFileScript(texto);
        default: return texto;
        }
    }
    default: return objeto->variantDataPropiedad(i);
    }
}

/// As the delegate's editors take it.
QVariant ZCMapObjetoPropertyModel::GetValor(const ZCMapObjeto* objeto, int i) const
{
    QVariant valor;
    // The callback gets a tag whose `tipo` is the C++ type the property is stored as, and the
    // branch is chosen while compiling. Numbers and bool use the object's own variant; a region
    // matches neither branch and leaves the result invalid.
    ConTipoGuardado(objeto->GetTipoDeDatoPropiedad(i), [&](auto t) {
        using T = typename decltype(t)::tipo;
        if constexpr (std::is_arithmetic_v<T>)
            valor = objeto->variantDataPropiedad(i);
        else if constexpr (!std::is_same_v<T, QRegion>)
            valor = QVariant::fromValue(objeto->Propiedad<T>(i));
    });
    return valor;
}

/// Forms that were made before do not follow when a field gets another type.
static void AvisaDeFormularios(const ZCMapObjeto* campo, EMITipoCampo antes)
{
    // Must run after the new type has been stored: the present type is read from the field, the
    // former one comes from the caller. Going from tcFecha to tcTiempo warns, from tcAlfa256 to
    // tcTiempo does not. The forms themselves are left as they are.
    const EMITipoCampo ahora = GetTipoCampo(campo);
    QStringList formularios;
    QString aviso;
    if (EsCampoFormula(antes) && !EsCampoFormula(ahora)) {
        formularios = GetFormulariosQueCierran(campo);
        aviso = ZCMapObjetoPropertyModel::tr("%1 ya no se calcula, pero tampoco se puede escribir en: %2. Si ha de "
                                             "escribirse, vacíe allí «Sólo lectura» en las propiedades de su control");
    } else if (ahora == tcTiempo && (antes == tcFecha || antes == tcHora)) {
        formularios = GetFormulariosConMedioMomento(campo);
        aviso = ZCMapObjetoPropertyModel::tr("%1 guarda desde ahora el día y la hora, pero solo se escribe uno de los "
                                             "dos en: %2. Elija allí «Edición Fecha/Hora» como tipo de su control");
    }
    // Both texts go into one arg() call, which fills the places in a single pass; chained calls
    // would also replace a "%2" occurring in the field's name.
    if (!formularios.isEmpty())
        GetGestorMensajes()->Send(ZCGestorMensajes::Salida1,
                                  aviso.arg(campo->GetNombre(), formularios.join(QLatin1String(", "))),
                                  ZCGestorMensajes::Aviso);
}

/// A town or a telephone number of a linked record is there to be read. What only one record has, as a tax number, is a
/// way to choose it.
static void CierraSiSoloMuestra(ZCMapObjeto* control)
{
    ZCIdentificadorPrimario id;
    // Each step needs the one before: the link field behind the control's content, the table it
    // leads to, and the index there of the field shown, whose id is filled in on the way. A null
    // anywhere ends the method at the test below.
    const ZCMapObjeto* enlace = GetCampoPunteroContenidoControl(control, &id);
    const ZCMapObjeto* tabla = enlace ? GetMapTablaEnlazada(enlace) : nullptr;
    const ZCMapObjeto* indice = tabla ? GetIndiceDelCampo(tabla, id) : nullptr;
    if (!indice || GetTipoIndice(indice) == tiClaveUnica || !SoloMuestraEnlazada(control) ||
        !IsVisiblePropiedadControl(Control_SoloLectura, control) || !GetSoloLecturaControl(control).isEmpty())
        return;
    // The constant formula 1 holds for every record. It is set while the caller's undo step is
    // open, and a formula already written was spared by the test above.
    SetSoloLecturaControl(control, ZCFormula(QStringLiteral("1")));
    GetGestorMensajes()->Send(
        ZCGestorMensajes::Salida1,
        ZCMapObjetoPropertyModel::tr("%1 queda en «Sólo lectura»: quien lo corrigiera ahí pasaría a otra ficha de %2. "
                                     "Si se ha de elegir por él, vacíe «Sólo lectura»")
            .arg(GetCampoByIDPrimario(tabla, id)->GetNombre(), tabla->GetNombre()),
        ZCGestorMensajes::Aviso);
}

bool ZCMapObjetoPropertyModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    if (m_muriendo || role != Qt::EditRole || index.column() != 1 || !esNodoPropiedad(index))
        return false;
    const QPointer<ZCMapObjeto> objeto(GetMapObjeto(index));
    // Both are read from the index now, as it may no longer mean anything once the model has been
    // filled anew. A negative `comun` marks a property of the kind; for a common one `propiedad`
    // is -1.
    const EPropiedadComun comun = GetPropiedadComun(index);
    const int propiedad = comun < 0 ? GetPropiedadMapInfo(index) : -1;
    if (!SePuedeEditar(objeto, true))
        return false;
    // Asking for other boxes may fill the inspector anew, but what was typed is for the object.
    const QPersistentModelIndex celda(index);
    // A refused new identifier returns here, before an undo step or an announcement has begun.
    if (comun == pcIdentificador && !SePuedeRenombrar(objeto, valor.value<ZCIdentificadorPrimario>()))
        return false;

    // Stays true until the method returns, by whatever way. Locals are destroyed in reverse order,
    // so `anuncio` ends first, then `paso`, and only then is the flag put back.
    QScopedValueRollback<bool> guardando(m_guardando, true);
    const PasoEdicion paso(ZCMapObjetoEditView::GetPila(objeto), objeto,
                           ZCMapObjetoEditView::GetTextoModificar(objeto, propiedad, comun));
    if (!paso)
        return false;
    const Anuncio anuncio =
        comun < 0 ? Anuncio::Modificacion(objeto, propiedad, this) : Anuncio::Modificacion(objeto, comun, this);
    // Taken before storing, to be compared afterwards. For other kinds tcAlfa256 and the empty
    // formula are only placeholders; the tests below ask for the kind again before using them.
    const EMITipoCampo antes = objeto->GetTipo() == moCampo ? GetTipoCampo(objeto) : tcAlfa256;
    const ZCFormula contenido = objeto->GetTipo() == moControl ? GetContenidoControl(objeto) : ZCFormula();
    if (comun < 0)
        GuardaPropiedad(objeto, propiedad, valor);
    else
        GuardaPropiedadComun(objeto, comun, valor);
    if (objeto->GetTipo() == moCampo && GetTipoCampo(objeto) != antes)
        AvisaDeFormularios(objeto, antes);
    // Compares the content itself, not which property was edited, so an edit that leaves it alone
    // never touches the control's read-only setting.
    if (objeto->GetTipo() == moControl && GetContenidoControl(objeto) != contenido)
        CierraSiSoloMuestra(objeto);
    // The persistent index turns invalid if the model was reset meanwhile; there is then no cell
    // left to report.
    if (celda.isValid()) {
        // One value may change others, and what can be seen.
        const QModelIndex padre = celda.parent();
        emit dataChanged(celda, celda);
        // The pair of layout signals makes a filtering proxy work out its rows again, so
        // properties that the new value shows or hides appear or vanish.
        emit layoutAboutToBeChanged();
        emit layoutChanged();
        if (padre.isValid())
            emit dataChanged(this->index(0, 1, padre), this->index(rowCount(padre) - 1, 1, padre), {Qt::DisplayRole});
    }
    RecargaLuego(); // also what has been made below the object
    return true;
}

bool ZCMapObjetoPropertyModel::GuardaPropiedadComun(ZCMapObjeto* objeto, EPropiedadComun comun, const QVariant& valor)
{
    switch (comun) {
    case pcIdentificador: return objeto->SetIdentificador(valor.value<ZCIdentificadorPrimario>(), false);
    case pcNombre: objeto->SetNombres(valor.value<ZCStringsMapIdiomas>()); return true;
    // Reverses the uint handed to the editor; going through unsigned keeps the top style bit.
    case pcEstilos: objeto->SetEstilos(qint32(valor.toUInt())); return true;
    case pcComentarios: objeto->SetComentarios(valor.toString()); return true;
    case pcTablaAsociada:
        // An object that is not of a table is left unchanged, yet the call still counts as
        // handled.
        if (auto* deTabla = qobject_cast<ZCMapObjDeTabla*>(objeto))
            deTabla->SetIdTabla(valor.value<ZCIdentificadorRef>());
        return true;
    }
    return false;
}

bool ZCMapObjetoPropertyModel::GuardaPropiedad(ZCMapObjeto* o, int i, const QVariant& valor)
{
    bool guardada = false;
    ConTipoGuardado(o->GetTipoDeDatoPropiedad(i), [&](auto t) {
        using T = typename decltype(t)::tipo;
        // Integers of any width are taken as long long and then narrowed to the stored type. bool
        // is kept out and goes with the other types through value<T>(); a region is not stored,
        // and the result stays false.
        if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>)
            guardada = o->SetDataPropiedad(i, T(valor.toLongLong()));
        else if constexpr (!std::is_same_v<T, QRegion>)
            guardada = o->SetDataPropiedad(i, valor.value<T>());
    });
    return guardada;
}
