#include "core/script/ZCInfoTableObjectForScript.h"

#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Tabla.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/store/ZCMapEstibador.h"

using Vista = ZCInfoTableObjectForScript;

namespace {

QString TextoID(const ZCMapObjeto* objeto) { return objeto ? objeto->GetIdentificador().GetTexto() : QString(); }
QString Nombre(const ZCMapObjeto* objeto) { return objeto ? objeto->GetNombre() : QString(); }
QString Comentarios(const ZCMapObjeto* objeto) { return objeto ? objeto->GetComentarios() : QString(); }

QString Nombre(const ZCMapObjeto* objeto, int lenguaje, int pais)
{
    return objeto ? objeto->GetNombres().GetString(lenguaje, pais) : QString();
}

} // namespace

Vista::ZCInfoTableObjectForScript(const ZCMapObjeto* tabla) : m_tabla(tabla) {}

Vista* Vista::Nulo()
{
    static Vista nulo(nullptr);
    return &nulo;
}

Vista* Vista::De(const ZCMapObjeto* tabla) { return tabla ? tabla->GetTableInfo() : Nulo(); }

const ZCMapObjeto* Vista::Sub(EMITipoMapObjeto kind, int i) const
{
    return m_tabla ? m_tabla->GetObjetoEn(kind, i) : nullptr;
}

const ZCMapObjeto* Vista::Campo(const QString& id) const
{
    return m_tabla ? m_tabla->GetObjeto(moCampo, ZCIdentificadorPrimario(id)) : nullptr;
}

/// This table need not be in the box store to be found from itself.
const ZCMapObjeto* Vista::Tabla(const ZCIdentificadorRef& ref) const
{
    return m_tabla && ref == m_tabla->GetFullID() ? m_tabla : GetEstibador()->GetObjeto(moTabla, ref);
}

// The table

QString Vista::id() const { return TextoID(m_tabla); }
QString Vista::idRef() const { return m_tabla ? m_tabla->GetIdRefForJavaScript() : QString(); }
QString Vista::name() const { return Nombre(m_tabla); }
QString Vista::singleName() const
{
    return m_tabla ? GetNombreSingularTabla(m_tabla).GetCurrentString(true) : QString();
}
QString Vista::name(int nLenguaje, int nPais) const { return Nombre(m_tabla, nLenguaje, nPais); }
QString Vista::singleName(int nLenguaje, int nPais) const
{
    return m_tabla ? GetNombreSingularTabla(m_tabla).GetString(nLenguaje, nPais) : QString();
}
int Vista::type() const { return m_tabla ? GetTipoTabla(m_tabla) : 0; }
bool Vista::isInMemory() const { return m_tabla && GetResidenciaTabla(m_tabla) == rtMemoria; }
int Vista::registerLength() const { return m_tabla ? int(GetLongitudRegistro(m_tabla)) : 0; }
QString Vista::comments() const { return Comentarios(m_tabla); }

int Vista::findField(const QString& szIDPrimarioCampo) const
{
    return m_tabla ? m_tabla->LocalizaIdObjeto(moCampo, ZCIdentificadorPrimario(szIDPrimarioCampo)) : -1;
}

int Vista::findIndex(const QString& szIDPrimarioIndice) const
{
    return m_tabla ? m_tabla->LocalizaIdObjeto(moIndice, ZCIdentificadorPrimario(szIDPrimarioIndice)) : -1;
}

int Vista::findPlural(const QString& szIDPrimarioHist) const
{
    const ZCSubcaja* plurales = m_tabla ? m_tabla->GetSubcaja(moHistorico) : nullptr;
    if (!plurales)
        return -1;
    const auto es = [&](const ZCMapObjeto* plural) { return TextoID(plural) == szIDPrimarioHist; };
    const auto it = std::find_if(plurales->begin(), plurales->end(), es);
    return it == plurales->end() ? -1 : int(std::distance(plurales->begin(), it));
}

// Fields

int Vista::fieldCount() const { return m_tabla ? m_tabla->GetNumeroObjetos(moCampo) : 0; }
QString Vista::fieldId(int nCampo) const { return TextoID(Sub(moCampo, nCampo)); }
QString Vista::fieldName(const QString& szIDPrimarioCampo) const { return Nombre(Campo(szIDPrimarioCampo)); }
QString Vista::fieldName(const QString& szIDPrimarioCampo, int nLenguaje, int nPais) const
{
    return Nombre(Campo(szIDPrimarioCampo), nLenguaje, nPais);
}
QString Vista::fieldName(int nCampo) const { return Nombre(Sub(moCampo, nCampo)); }
QString Vista::fieldName(int nCampo, int nLenguaje, int nPais) const
{
    return Nombre(Sub(moCampo, nCampo), nLenguaje, nPais);
}
QString Vista::fieldComments(const QString& szIDPrimarioCampo) const { return Comentarios(Campo(szIDPrimarioCampo)); }
QString Vista::fieldComments(int nCampo) const { return Comentarios(Sub(moCampo, nCampo)); }

int Vista::fieldType(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetTipoCampo(campo) : -1;
}

int Vista::fieldObjectType(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo && GetTipoCampo(campo) == tcObjeto ? GetTipoCampoObjeto(campo) : -1;
}

int Vista::fieldBufferLen(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetLongitudCampo(campo) : 0;
}

int Vista::fieldDecimals(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetDecimalesCampo(campo) : 0;
}

bool Vista::fieldIsSigned(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo && GetSignoCampo(campo);
}

double Vista::fieldMinimumValue(int nCampo) const
{
    double minimo = 0, maximo = 0;
    if (const ZCMapObjeto* campo = Sub(moCampo, nCampo))
        GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    return minimo;
}

double Vista::fieldMaximumValue(int nCampo) const
{
    double minimo = 0, maximo = 0;
    if (const ZCMapObjeto* campo = Sub(moCampo, nCampo))
        GetRangosMinimoMaximoCampo(campo, minimo, maximo);
    return maximo;
}

int Vista::fieldBindType(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetTipoCampoPuntero(campo) : 0;
}

QString Vista::fieldBoundedTableId(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetIDTablaEnlazada(campo).GetTexto() : QString();
}

Vista* Vista::fieldBoundedTableInfo(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return De(campo ? Tabla(GetIDTablaEnlazada(campo)) : nullptr);
}

QString Vista::fieldParentFieldId(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? GetIDCampoPadre(campo).GetTexto() : QString();
}

int Vista::fieldParentFieldNumber(int nCampo) const
{
    const ZCMapObjeto* campo = Sub(moCampo, nCampo);
    return campo ? m_tabla->LocalizaIdObjeto(moCampo, GetIDCampoPadre(campo)) : -1;
}

// Indexes

int Vista::indexCount() const { return m_tabla ? m_tabla->GetNumeroObjetos(moIndice) : 0; }
QString Vista::indexId(int nIndex) const { return TextoID(Sub(moIndice, nIndex)); }
QString Vista::indexName(int nIndex) const { return Nombre(Sub(moIndice, nIndex)); }

int Vista::indexType(int nIndex) const
{
    const ZCMapObjeto* indice = Sub(moIndice, nIndex);
    return indice ? GetTipoIndice(indice) : -1;
}

// Plural links

int Vista::pluralCount() const { return m_tabla ? m_tabla->GetNumeroObjetos(moHistorico) : 0; }
QString Vista::pluralId(int nPlural) const { return TextoID(Sub(moHistorico, nPlural)); }
QString Vista::pluralName(int nPlural) const { return Nombre(Sub(moHistorico, nPlural)); }

QString Vista::pluralBoundedTableId(int nPlural) const
{
    const ZCMapObjeto* plural = Sub(moHistorico, nPlural);
    return plural ? GetIDTablaHistorico(plural).GetTexto() : QString();
}

Vista* Vista::pluralBoundedTableInfo(int nPlural) const
{
    const ZCMapObjeto* plural = Sub(moHistorico, nPlural);
    return De(plural ? Tabla(GetIDTablaHistorico(plural)) : nullptr);
}

QString Vista::pluralBoundedIndexId(int nPlural) const
{
    const ZCMapObjeto* plural = Sub(moHistorico, nPlural);
    return plural ? GetIndiceHistorico(plural).GetTexto() : QString();
}

ZCInfoObjectForScript* Vista::pluralBoundedIndexInfo(int nPlural) const
{
    const ZCMapObjeto* plural = Sub(moHistorico, nPlural);
    const ZCMapObjeto* tabla = plural ? Tabla(GetIDTablaHistorico(plural)) : nullptr;
    return ZCInfoObjectForScript::De(tabla ? tabla->GetObjeto(moIndice, GetIndiceHistorico(plural)) : nullptr);
}

void registerZTableInfoClass(QScriptEngine* motor)
{
    RegistraObjetoAjenoScript<Vista>(motor);
    motor->globalObject().setProperty(QStringLiteral("ZTableInfo"), motor->newQMetaObject(&Vista::staticMetaObject));
}
