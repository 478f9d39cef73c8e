/*
 * Answers a script's questions about a project object by passing them to the model, without
 * changing anything itself. Each view holds one pointer, which is null in the shared view from
 * Nulo(); every query then gives a neutral value such as an empty string, 0, false or -1. Methods
 * that lead to another object of this kind return its view through De(), so a script can chain
 * calls and ask isNull() at the end. The yes-or-no questions mostly combine TieneEstilo() and
 * EsDeTipo(), which build on style() and type() and so need no null check of their own.
 */
#include "core/script/ZCInfoObjectForScript.h"

#include "core/model/ZCMapObjeto.h"
#include "core/script/ParaQml.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/store/ZCMapEstibador.h"

using VistaInfo = ZCInfoObjectForScript;

VistaInfo::ZCInfoObjectForScript(const ZCMapObjeto* objeto) : m_objeto(objeto) { EsDeCpp(this); }

VistaInfo* VistaInfo::Nulo()
{
    // Made once, even when several threads ask at the same moment, and shared by all callers, so
    // nobody may delete it.
    static VistaInfo nulo(nullptr);
    return &nulo;
}

VistaInfo* VistaInfo::De(const ZCMapObjeto* objeto) { return objeto ? objeto->GetObjectInfo() : Nulo(); }

// Without an object style() is 0, so each flag reads as false.
bool VistaInfo::TieneEstilo(quint32 bit) const { return style() & bit; }
bool VistaInfo::EsDeTipo(int kind) const { return type() == kind; }

bool VistaInfo::isNull() const { return !m_objeto; }
QString VistaInfo::id() const { return m_objeto ? m_objeto->GetIdentificador().GetTexto() : QString(); }
QString VistaInfo::idRef() const { return m_objeto ? m_objeto->GetIdRefForJavaScript() : QString(); }
QString VistaInfo::name() const { return m_objeto ? m_objeto->GetNombre() : QString(); }

QString VistaInfo::name(int nLenguaje, int nPais) const
{
    // The number of the country is optional for scripts; the default of 0 comes from the header.
    return m_objeto ? m_objeto->GetNombres().GetString(nLenguaje, nPais) : QString();
}

// The model's number goes out untranslated, and subObjectCount() and subObjectInfo() cast a
// script's number straight back. ObjectType in the header must therefore keep the order and values
// of EMITipoMapObjeto: a kind added to one needs its place in the other.
int VistaInfo::type() const { return m_objeto ? m_objeto->GetTipo() : moNinguno; }
quint32 VistaInfo::style() const { return m_objeto ? quint32(m_objeto->GetEstilos()) : 0; }
bool VistaInfo::isPrivate() const { return TieneEstilo(eoPrivado); }
bool VistaInfo::isDragCopyEnabled() const { return TieneEstilo(eoArrastrableCopiar); }
bool VistaInfo::isDragMoveEnabled() const { return TieneEstilo(eoArrastrableMover); }
bool VistaInfo::isInsertPoint() const { return TieneEstilo(eoPuntoDeInsercion); }
// The style bit counts only together with the kind: on an object that is not a function the answer
// is false even when the bit is set. The same goes for the other questions that also ask
// EsDeTipo().
bool VistaInfo::isRemoteFunction() const { return EsDeTipo(moFuncion) && TieneEstilo(eoEjecutableEnRemoto); }
bool VistaInfo::isAccessibleFromWeb() const { return EsDeTipo(moProceso) && TieneEstilo(eoAccesibleWeb); }

bool VistaInfo::isHardLock() const
{
    // Both kinds of form can have the lock, so either one will do.
    return (EsDeTipo(moFormulario) || EsDeTipo(moFormularioQML)) && TieneEstilo(eoBloqueoDuro);
}

bool VistaInfo::isVertical() const { return EsDeTipo(moMultiVista) && TieneEstilo(eoVertical); }
bool VistaInfo::isRunOnSimpleClick() const { return TieneEstilo(eoSimpleClickDispara); }
bool VistaInfo::isOnlyOneExpanded() const { return TieneEstilo(eoUnaRamaAbierta); }
bool VistaInfo::isDelayedEdition() const { return TieneEstilo(eoRetardoValueChanged); }
bool VistaInfo::isDataView() const { return m_objeto && m_objeto->EsAparcable(); }
QString VistaInfo::comments() const { return m_objeto ? m_objeto->GetComentarios() : QString(); }

// Origin and destination

int VistaInfo::inputType() const
{
    ZCIdentificadorRef tabla;
    // GetOrigen() answers twice: it returns the kind of input and writes the table's identifier to
    // its argument. Here only the kind matters; inputTable() uses the other half.
    return m_objeto ? m_objeto->GetOrigen(tabla) : odNinguno;
}

ZCInfoTableObjectForScript* VistaInfo::inputTable() const
{
    // Stays as constructed when there is no object; the lookup below is made all the same, and its
    // result goes to the table view's De(). outputTable() works alike.
    ZCIdentificadorRef tabla;
    if (m_objeto)
        m_objeto->GetOrigen(tabla);
    return ZCInfoTableObjectForScript::De(GetEstibador()->GetObjeto(moTabla, tabla));
}

int VistaInfo::outputType() const
{
    ZCIdentificadorRef tabla;
    return m_objeto ? m_objeto->GetDestino(tabla) : odNinguno;
}

ZCInfoTableObjectForScript* VistaInfo::outputTable() const
{
    ZCIdentificadorRef tabla;
    if (m_objeto)
        m_objeto->GetDestino(tabla);
    return ZCInfoTableObjectForScript::De(GetEstibador()->GetObjeto(moTabla, tabla));
}

// Other objects

int VistaInfo::subObjectCount(int nSubType) const
{
    return m_objeto ? m_objeto->GetNumeroObjetos(EMITipoMapObjeto(nSubType)) : 0;
}

VistaInfo* VistaInfo::subObjectInfo(int nSubType, const QString& szIdSubobject) const
{
    // A script chooses between the overloads by its second argument: a string is taken as an
    // identifier, a number as a position, and null goes to the overload in the header that gives
    // the empty view.
    return De(m_objeto ? m_objeto->GetObjeto(EMITipoMapObjeto(nSubType), ZCIdentificadorPrimario(szIdSubobject))
                       : nullptr);
}

VistaInfo* VistaInfo::subObjectInfo(int nSubType, int nIndexObject) const
{
    return De(m_objeto ? m_objeto->GetObjetoEn(EMITipoMapObjeto(nSubType), nIndexObject) : nullptr);
}

QList<VistaInfo*> VistaInfo::usedObjects() const
{
    // The model lists identifiers only; each is then looked up by kind and identifier.
    QList<ZCIdentificadorTotal> usados;
    if (m_objeto)
        m_objeto->GetObjetosQueUsas(usados);
    QList<VistaInfo*> vistas;
    // What the lookup does not find is left out instead of being shown as an empty view, so the
    // list can be shorter than the identifiers: of three with one not found, two views remain.
    for (const ZCIdentificadorTotal& usado : qAsConst(usados))
        if (const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(usado.GetTipo(), usado))
            vistas.append(objeto->GetObjectInfo());
    return vistas;
}

// Properties

int VistaInfo::propertyCount() const { return m_objeto ? m_objeto->GetNumeroPropiedades() : 0; }

QString VistaInfo::propertyName(int nPropiedad) const
{
    QString nombre;
    // The name comes back through the argument, which stays empty without an object.
    if (m_objeto)
        m_objeto->GetNombrePropiedad(nPropiedad, nombre);
    return nombre;
}

int VistaInfo::propertyDataType(int nPropiedad) const
{
    // -1 stands for no object here and in the next two methods, because 0 is a valid number; among
    // the object kinds it equals TypeNone.
    return m_objeto ? m_objeto->GetTipoDeDatoPropiedad(nPropiedad) : -1;
}

int VistaInfo::propertyObjectType(int nPropiedad) const
{
    return m_objeto ? m_objeto->GetTipoMapObjetoPropiedad(nPropiedad) : -1;
}

int VistaInfo::propertyEditType(int nPropiedad) const
{
    return m_objeto ? m_objeto->GetTipoEditorPropiedad(nPropiedad) : -1;
}

QVariant VistaInfo::propertyData(int nPropiedad) const
{
    // Without an object the variant holds an empty string instead of being invalid, so a script
    // gets a string and not undefined.
    return m_objeto ? m_objeto->variantDataPropiedad(nPropiedad) : QVariant(QString());
}

VistaInfo* VistaInfo::propertyObjectInfo(int nPropiedad) const
{
    // A property that refers to no object gives the empty view too.
    return De(m_objeto ? m_objeto->GetObjetoPropiedad(nPropiedad) : nullptr);
}

void registerZObjectInfoClass(QScriptEngine* motor)
{
    RegistraObjetoAjenoScript<VistaInfo>(motor);
    // Turns the list from usedObjects() into a script array and back; without it a script could
    // not go through the views.
    qScriptRegisterSequenceMetaType<QList<VistaInfo*>>(motor);
    // The meta-object brings the enumerations along, so scripts write ZObjectInfo.TypeTable
    // instead of a number.
    motor->globalObject().setProperty(QStringLiteral("ZObjectInfo"),
                                      motor->newQMetaObject(&VistaInfo::staticMetaObject));
}
