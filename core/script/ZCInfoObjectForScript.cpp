#include "core/script/ZCInfoObjectForScript.h"

#include "core/model/ZCMapObjeto.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/store/ZCMapEstibador.h"

using Vista = ZCInfoObjectForScript;

Vista::ZCInfoObjectForScript(const ZCMapObjeto* objeto) : m_objeto(objeto) {}

Vista* Vista::Nulo()
{
    static Vista nulo(nullptr);
    return &nulo;
}

Vista* Vista::De(const ZCMapObjeto* objeto) { return objeto ? objeto->GetObjectInfo() : Nulo(); }

bool Vista::TieneEstilo(quint32 bit) const { return style() & bit; }
bool Vista::EsDeTipo(int kind) const { return type() == kind; }

bool Vista::isNull() const { return !m_objeto; }
QString Vista::id() const { return m_objeto ? m_objeto->GetIdentificador().GetTexto() : QString(); }
QString Vista::idRef() const { return m_objeto ? m_objeto->GetIdRefForJavaScript() : QString(); }
QString Vista::name() const { return m_objeto ? m_objeto->GetNombre() : QString(); }

QString Vista::name(int nLenguaje, int nPais) const
{
    return m_objeto ? m_objeto->GetNombres().GetString(nLenguaje, nPais) : QString();
}

int Vista::type() const { return m_objeto ? m_objeto->GetTipo() : moNinguno; }
quint32 Vista::style() const { return m_objeto ? quint32(m_objeto->GetEstilos()) : 0; }
bool Vista::isPrivate() const { return TieneEstilo(eoPrivado); }
bool Vista::isDragCopyEnabled() const { return TieneEstilo(eoArrastrableCopiar); }
bool Vista::isDragMoveEnabled() const { return TieneEstilo(eoArrastrableMover); }
bool Vista::isInsertPoint() const { return TieneEstilo(eoPuntoDeInsercion); }
bool Vista::isRemoteFunction() const { return EsDeTipo(moFuncion) && TieneEstilo(eoEjecutableEnRemoto); }
bool Vista::isAccessibleFromWeb() const { return EsDeTipo(moProceso) && TieneEstilo(eoAccesibleWeb); }

bool Vista::isHardLock() const
{
    return (EsDeTipo(moFormulario) || EsDeTipo(moFormularioQML)) && TieneEstilo(eoBloqueoDuro);
}

bool Vista::isVertical() const { return EsDeTipo(moMultiVista) && TieneEstilo(eoVertical); }
bool Vista::isRunOnSimpleClick() const { return TieneEstilo(eoSimpleClickDispara); }
bool Vista::isOnlyOneExpanded() const { return TieneEstilo(eoUnaRamaAbierta); }
bool Vista::isDelayedEdition() const { return TieneEstilo(eoRetardoValueChanged); }
bool Vista::isDataView() const { return m_objeto && m_objeto->EsAparcable(); }
QString Vista::comments() const { return m_objeto ? m_objeto->GetComentarios() : QString(); }

// Origin and destination

int Vista::inputType() const
{
    ZCIdentificadorRef tabla;
    return m_objeto ? m_objeto->GetOrigen(tabla) : odNinguno;
}

ZCInfoTableObjectForScript* Vista::inputTable() const
{
    ZCIdentificadorRef tabla;
    if (m_objeto)
        m_objeto->GetOrigen(tabla);
    return ZCInfoTableObjectForScript::De(GetEstibador()->GetObjeto(moTabla, tabla));
}

int Vista::outputType() const
{
    ZCIdentificadorRef tabla;
    return m_objeto ? m_objeto->GetDestino(tabla) : odNinguno;
}

ZCInfoTableObjectForScript* Vista::outputTable() const
{
    ZCIdentificadorRef tabla;
    if (m_objeto)
        m_objeto->GetDestino(tabla);
    return ZCInfoTableObjectForScript::De(GetEstibador()->GetObjeto(moTabla, tabla));
}

// Other objects

int Vista::subObjectCount(int nSubType) const
{
    return m_objeto ? m_objeto->GetNumeroObjetos(EMITipoMapObjeto(nSubType)) : 0;
}

Vista* Vista::subObjectInfo(int nSubType, const QString& szIdSubobject) const
{
    return De(m_objeto ? m_objeto->GetObjeto(EMITipoMapObjeto(nSubType), ZCIdentificadorPrimario(szIdSubobject))
                       : nullptr);
}

Vista* Vista::subObjectInfo(int nSubType, int nIndexObject) const
{
    return De(m_objeto ? m_objeto->GetObjetoEn(EMITipoMapObjeto(nSubType), nIndexObject) : nullptr);
}

QList<Vista*> Vista::usedObjects() const
{
    QList<ZCIdentificadorTotal> usados;
    if (m_objeto)
        m_objeto->GetObjetosQueUsas(usados);
    QList<Vista*> vistas;
    for (const ZCIdentificadorTotal& usado : qAsConst(usados))
        if (const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(usado.GetTipo(), usado))
            vistas.append(objeto->GetObjectInfo());
    return vistas;
}

// Properties

int Vista::propertyCount() const { return m_objeto ? m_objeto->GetNumeroPropiedades() : 0; }

QString Vista::propertyName(int nPropiedad) const
{
    QString nombre;
    if (m_objeto)
        m_objeto->GetNombrePropiedad(nPropiedad, nombre);
    return nombre;
}

int Vista::propertyDataType(int nPropiedad) const
{
    return m_objeto ? m_objeto->GetTipoDeDatoPropiedad(nPropiedad) : -1;
}

int Vista::propertyObjectType(int nPropiedad) const
{
    return m_objeto ? m_objeto->GetTipoMapObjetoPropiedad(nPropiedad) : -1;
}

int Vista::propertyEditType(int nPropiedad) const
{
    return m_objeto ? m_objeto->GetTipoEditorPropiedad(nPropiedad) : -1;
}

QVariant Vista::propertyData(int nPropiedad) const
{
    return m_objeto ? m_objeto->variantDataPropiedad(nPropiedad) : QVariant(QString());
}

Vista* Vista::propertyObjectInfo(int nPropiedad) const
{
    return De(m_objeto ? m_objeto->GetObjetoPropiedad(nPropiedad) : nullptr);
}

void registerZObjectInfoClass(QScriptEngine* motor)
{
    RegistraObjetoAjenoScript<Vista>(motor);
    qScriptRegisterSequenceMetaType<QList<Vista*>>(motor);
    motor->globalObject().setProperty(QStringLiteral("ZObjectInfo"), motor->newQMetaObject(&Vista::staticMetaObject));
}
