/*
 * Answers a script's questions about one table and its fields, indexes and plural links, read from
 * the ZCMapObjeto behind m_tabla at each call. Sub finds a part by position and Campo a field by
 * identifier; both give null when there is no table, and their callers turn null into an empty
 * string, 0, false or -1. Links to other tables are resolved by Tabla and wrapped by De, so a link
 * that leads nowhere gives the view that shows nothing. The view keeps no state but the pointer,
 * which it does not own.
 */
#include "core/script/ZCInfoTableObjectForScript.h"

#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Tabla.h"
#include "core/script/ParaQml.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/store/ZCMapEstibador.h"

using VistaObjeto = ZCInfoTableObjectForScript;

namespace {

// This and the helpers below take null, so that results of Sub and Campo can be passed on without
// a test.
QString TextoIDObjeto(const ZCMapObjeto* objeto) { return objeto ? objeto->GetIdentificador().GetTexto() : QString(); }
QString NombreObjeto(const ZCMapObjeto* objeto) { return objeto ? objeto->GetNombre() : QString(); }
QString Comentarios(const ZCMapObjeto* objeto) { return objeto ? objeto->GetComentarios() : QString(); }

QString NombreObjeto(const ZCMapObjeto* objeto, int lenguaje, int pais)
{
    return objeto ? objeto->GetNombres().GetString(lenguaje, pais) : QString();
}

} // namespace

VistaObjeto::ZCInfoTableObjectForScript(const ZCMapObjeto* tabla) : m_tabla(tabla) { EsDeCpp(this); }

VistaObjeto* VistaObjeto::Nulo()
{
    static VistaObjeto nulo(nullptr);
    return &nulo;
}

// The view belongs to the table, so asking twice for one table does not make a new one for each
// caller to delete.
VistaObjeto* VistaObjeto::De(const ZCMapObjeto* tabla) { return tabla ? tabla->GetTableInfo() : Nulo(); }

const ZCMapObjeto* VistaObjeto::Sub(EMITipoMapObjeto kind, int i) const
{
    return m_tabla ? m_tabla->GetObjetoEn(kind, i) : nullptr;
}

const ZCMapObjeto* VistaObjeto::Campo(const QString& id) const
{
    return m_tabla ? m_tabla->GetObjeto(moCampo, ZCIdentificadorPrimario(id)) : nullptr;
}

/// This table need not be in the box store to be found from itself.
const ZCMapObjeto* VistaObjeto::Tabla(const ZCIdentificadorRef& ref) const
{
    // Callers come here with a reference read from a field or plural link of m_tabla. One that
    // names this same table is settled by the comparison, without asking the store.
    return m_tabla && ref == m_tabla->GetFullID() ? m_tabla : GetEstibador()->GetObjeto(moTabla, ref);
}

// The table

QString VistaObjeto::id() const { return TextoIDObjeto(m_tabla); }
QString VistaObjeto::idRef() const { return m_tabla ? m_tabla->GetIdRefForJavaScript() : QString(); }
QString VistaObjeto::name() const { return NombreObjeto(m_tabla); }
QString VistaObjeto::singleName() const
{
    return m_tabla ? GetNombreSingularTabla(m_tabla).GetCurrentString(true) : QString();
}
QString VistaObjeto::name(int nLenguaje, int nPais) const { return NombreObjeto(m_tabla, nLenguaje, nPais); }
QString VistaObjeto::singleName(int nLenguaje, int nPais) const
{
    return m_tabla ? GetNombreSingularTabla(m_tabla).GetString(nLenguaje, nPais) : QString();
}
// The 0 given without a table is also the number of TypeMaster, so the type alone does not tell a
// script that there is no table.
int VistaObjeto::type() const { return m_tabla ? GetTipoTabla(m_tabla) : 0; }
bool VistaObjeto::isInMemory() const { return m_tabla && GetResidenciaTabla(m_tabla) == rtMemoria; }
int VistaObjeto::registerLength() const { return m_tabla ? int(GetLongitudRegistro(m_tabla)) : 0; }
QString VistaObjeto::comments() const { return Comentarios(m_tabla); }

int VistaObjeto::findField(const QString& szIDPrimarioCampo) const
{
    return m_tabla ? m_tabla->LocalizaIdObjeto(moCampo, ZCIdentificadorPrimario(szIDPrimarioCampo)) : -1;
}

int VistaObjeto::findIndex(const QString& szIDPrimarioIndice) const
{
    return m_tabla ? m_tabla->LocalizaIdObjeto(moIndice, ZCIdentificadorPrimario(szIDPrimarioIndice)) : -1;
}

// Searches the plural links from the first one on and gives the position of the first match. With
// the identifiers A, B, C, looking for C gives 2, while c gives -1.
int VistaObjeto::findPlural(const QString& szIDPrimarioHist) const
{
    const ZCSubcaja* plurales = m_tabla ? m_tabla->GetSubcaja(moHistorico) : nullptr;
    // A table may have no sub-box for plural links at all, which counts as not found.
    if (!plurales)
        return -1;
    // Compares the plain texts, where findField and findIndex first make a ZCIdentificadorPrimario
    // of theirs.
    const auto es = [&](const ZCMapObjeto* plural) { return TextoIDObjeto(plural) == szIDPrimarioHist; };
    const auto it = std::find_if(plurales->begin(), plurales->end(), es);
    return it == plurales->end() ? -1 : int(std::distance(plurales->begin(), it));
}

// Fields

int VistaObjeto::fieldCount() const { return m_tabla ? m_tabla->GetNumeroObjetos(moCampo) : 0; }
QString VistaObjeto::fieldId(int nCampo) const { return TextoIDObjeto(Sub(moCampo, nCampo)); }
QString VistaObjeto::fieldName(const QString& szIDPrimarioCampo) const
{
    return NombreObjeto(Campo(szIDPrimarioCampo));
}
QString VistaObjeto::fieldName(const QString& szIDPrimarioCampo, int nLenguaje, int nPais) const
{
    return NombreObjeto(Campo(szIDPrimarioCampo), nLenguaje, nPais);
}
QString VistaObjeto::fieldName(int nCampo) const { return NombreObjeto(Sub(moCampo, nCampo)); }
QString VistaObjeto::fieldName(int nCampo, int nLenguaje, int nPais) const
{
    return NombreObjeto(Sub(moCampo, nCampo), nLenguaje, nPais);
}
QString VistaObjeto::fieldComments(const QString& szIDPrimarioCampo) const
{
    return Comentarios(Campo(szIDPrimarioCampo));
}
QString VistaObjeto::fieldComments(int nCampo) const { return Comentarios(Sub(moCampo, nCampo)); }

int VistaObjeto::fieldType(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    // Failure is -1 here because 0 is a real type, FieldTypeAlpha256.
    return campo ? GetTipoCampo(campo) : -1;
}

int VistaObjeto::fieldObjectType(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    // The object type is asked for only when the field is of type tcObjeto. For other fields the
    // answer is -1 and not 0, which would read as ObjectTypePicture.
    return campo && GetTipoCampo(campo) == tcObjeto ? GetTipoCampoObjeto(campo) : -1;
}

int VistaObjeto::fieldBufferLen(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetLongitudCampo(campo) : 0;
}

int VistaObjeto::fieldDecimals(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetDecimalesCampo(campo) : 0;
}

bool VistaObjeto::fieldIsSigned(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo && GetSignoCampo(campo);
}

double VistaObjeto::fieldMinimumValue(int nCampo) const
{
    // Both limits come from one call that writes to its arguments, so the one not wanted is
    // fetched too. Starting at 0 settles the answer for a missing field.
    double minimo = 0, maximo = 0;
    if (const ZCMapObjeto* campo = Sub(moCampo, nCampo))
        GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    return minimo;
}

double VistaObjeto::fieldMaximumValue(int nCampo) const
{
    double minimo = 0, maximo = 0;
    if (const ZCMapObjeto* campo = Sub(moCampo, nCampo))
        GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    return maximo;
}

int VistaObjeto::fieldBindType(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    // 0 is BindTypeNone, so a missing field looks like one without a link.
    return campo ? GetTipoCampoPuntero(campo) : 0;
}

QString VistaObjeto::fieldBoundedTableId(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetIDTablaEnlazada(campo).GetTexto() : QString();
}

VistaObjeto* VistaObjeto::fieldBoundedTableInfo(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    // Null reaches De in two cases, when there is no such field and when Tabla does not find the
    // linked table; both end in the view that shows nothing.
    return De(campo ? Tabla(GetIDTablaEnlazada(campo)) : nullptr);
}

QString VistaObjeto::fieldParentFieldId(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetIDCampoPadre(campo).GetTexto() : QString();
}

int VistaObjeto::fieldParentFieldNumber(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    // m_tabla needs no test of its own: Sub gives a field only when there is a table. The parent
    // is looked up among the fields of this same table, and the result is its position.
    return campo ? m_tabla->LocalizaIdObjeto(moCampo, GetIDCampoPadre(campo)) : -1;
}

// Indexes

int VistaObjeto::indexCount() const { return m_tabla ? m_tabla->GetNumeroObjetos(moIndice) : 0; }
QString VistaObjeto::indexId(int nIndex) const { return TextoIDObjeto(Sub(moIndice, nIndex)); }
QString VistaObjeto::indexName(int nIndex) const { return NombreObjeto(Sub(moIndice, nIndex)); }

int VistaObjeto::indexType(int nIndex) const
{
    const ZCMapObjeto* indice = Sub(moIndice, nIndex);
    // 0 is IndexTypeSingleKey, hence -1 for a missing index.
    return indice ? GetTipoIndice(indice) : -1;
}

// Plural links

int VistaObjeto::pluralCount() const { return m_tabla ? m_tabla->GetNumeroObjetos(moHistorico) : 0; }
QString VistaObjeto::pluralId(int nPlural) const { return TextoIDObjeto(Sub(moHistorico, nPlural)); }
QString VistaObjeto::pluralName(int nPlural) const { return NombreObjeto(Sub(moHistorico, nPlural)); }

QString VistaObjeto::pluralBoundedTableId(int nPlural) const
{
    const ZCMapObjeto* plural = Sub(moHistorico, nPlural);
    return plural ? GetIDTablaHistorico(plural).GetTexto() : QString();
}

VistaObjeto* VistaObjeto::pluralBoundedTableInfo(int nPlural) const
{
    const ZCMapObjeto* plural = Sub(moHistorico, nPlural);
    // The same path as in fieldBoundedTableInfo, with the reference taken from the plural link.
    return De(plural ? Tabla(GetIDTablaHistorico(plural)) : nullptr);
}

QString VistaObjeto::pluralBoundedIndexId(int nPlural) const
{
    const ZCMapObjeto* plural = Sub(moHistorico, nPlural);
    return plural ? GetIndiceHistorico(plural).GetTexto() : QString();
}

ZCInfoObjectForScript* VistaObjeto::pluralBoundedIndexInfo(int nPlural) const
{
    const ZCMapObjeto* plural = Sub(moHistorico, nPlural);
    // The index belongs to the linked table, not to this one, so that table has to be found first.
    // If the link, the table or the index is missing, null goes on to De.
    const ZCMapObjeto* tabla = plural ? Tabla(GetIDTablaHistorico(plural)) : nullptr;
    return ZCInfoObjectForScript::De(tabla ? tabla->GetObjeto(moIndice, GetIndiceHistorico(plural)) : nullptr);
}

void registerZTableInfoClass(QScriptEngine* motor)
{
    RegistraObjetoAjenoScript<VistaObjeto>(motor);
    // No constructor function is given, unlike for ZProjectInfo: scripts get their table views
    // from other views, such as through tableInfo, and use this global for the enumerations.
    motor->globalObject().setProperty(QStringLiteral("ZTableInfo"),
                                      motor->newQMetaObject(&VistaObjeto::staticMetaObject));
}
