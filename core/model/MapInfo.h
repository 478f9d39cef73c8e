#pragma once

#include "core/kinds/ZCVersionAnterior.h"
#include "core/model/emi.h"

class ZCEnumList;
class ZCIdentificadorPrimario;
class ZCIdentificadorRef;
class ZCMapErrorInfo;
class ZCMapObjeto;
struct ZCNombresEnum;

/// One property of a kind. Its position in the kind's table is its index everywhere, also in stored objects.
struct ZCMapPropiedad
{
    const char* nombre; ///< source text, translated in the context ZCMapObjeto
    EMITipoDeDato tipo;
    EMITipoMapObjeto kind = moNinguno; ///< the kind that a reference names
    EMITipoEditor editor = teNormal;
    const ZCNombresEnum* nombres = nullptr; ///< the choices, where they are the values of an enumeration
};

/// Everything that makes a table a table and a form a form: one constant row per kind, in the kind's own source.
/// An absent hook is null; ZCMapObjeto then answers what stands beside it.
struct ZCMapInfo
{
    EMITipoMapObjeto kind = moNinguno;
    const char* singular = nullptr; ///< this and the next two: source texts, translated in the context ZCMapObjeto
    const char* plural = nullptr;
    const char* idDefecto = nullptr;
    const char* icono = nullptr;
    quint16 magic = 0;
    quint16 estilo = 0; ///< EMIEstiloTipo
    void (*OnInit)(ZCMapObjeto*) = nullptr;
    bool (*OnDelete)(ZCMapObjeto*) = nullptr; ///< true
    const ZCMapPropiedad* propiedades = nullptr;
    int numPropiedades = 0;
    bool (*IsEnable)(int, ZCMapObjeto*) = nullptr;      ///< true
    bool (*IsVisible)(int, ZCMapObjeto*) = nullptr;     ///< true
    bool (*PreSet)(int, ZCMapObjeto*, void*) = nullptr; ///< true; may change the value, which is then stored as changed
    void (*PostSet)(int, ZCMapObjeto*) = nullptr;
    void (*GetTabla)(int, ZCMapObjeto*, ZCIdentificadorRef&) = nullptr; ///< the reference is emptied
    void (*GetItems)(int, ZCMapObjeto*, ZCEnumList&) = nullptr;         ///< all other choices
    void (*AutoCalcula)(int, ZCMapObjeto*) = nullptr;
    EMITipoDeDato (*Resuelve)(int, const ZCMapObjeto*, EMITipoMapObjeto*, EMITipoEditor*) = nullptr;
    EMIOrigenDeDatos (*GetOrigen)(ZCMapObjeto*, ZCIdentificadorRef&) = nullptr;  ///< odNinguno
    EMIOrigenDeDatos (*GetDestino)(ZCMapObjeto*, ZCIdentificadorRef&) = nullptr; ///< odNinguno
    const EMITipoMapObjeto* subobjetos = nullptr;
    int numSubobjetos = 0;
    bool (*IsEnableAlta)(const ZCMapObjeto*, EMITipoMapObjeto) = nullptr; ///< true
    quint32 estiloMask = eoPrivado;                                       ///< EMIEstiloObjeto bits offered for the kind
    ZCMapObjeto* (*GetObjeto)(int, const ZCMapObjeto*) = nullptr;
    bool (*PuedeFaltar)(int, const ZCMapObjeto*) = nullptr; ///< false; whether a sub-object need not be named
    void (*GetErrores)(const ZCMapObjeto*, ZCMapErrorInfo*) = nullptr; ///< of the whole, besides those of a property
    /// One element of a path to a control: what it leads to. `nombrado` is what it names. Null: the object itself.
    const ZCMapObjeto* (*SigueSenda)(const ZCMapObjeto*, const ZCIdentificadorPrimario&,
                                     const ZCMapObjeto*& nombrado) = nullptr;

    /// `Enumeradas` is the number at the end of the enumeration that names them.
    template<int Enumeradas, int N>
    constexpr void PonPropiedades(const ZCMapPropiedad (&tabla)[N])
    {
        static_assert(Enumeradas == N, "one name in the enumeration for each property, in the same order");
        propiedades = tabla;
        numPropiedades = N;
    }
    template<int N>
    constexpr void PonSubobjetos(const EMITipoMapObjeto (&kinds)[N])
    {
        subobjetos = kinds;
        numSubobjetos = N;
    }

    /// The version is the number of older ones: whoever changes the properties says how objects have been stored so
    /// far.
    template<int N>
    constexpr void PonVersiones(const ZCVersionAnterior (&tabla)[N])
    {
        m_anteriores = tabla;
        m_version = N;
    }
    quint16 GetVersion() const { return m_version; }
    /// Empty values as that version stored them; today's for the present one.
    ZCValoresPropiedades NuevosValores(quint16 version) const;
    const ZCVersionAnterior& GetVersionAnterior(quint16 version) const { return m_anteriores[version]; }

private:
    const ZCVersionAnterior* m_anteriores = nullptr;
    quint16 m_version = 0;
};

/// The 83 rows, by kind.
extern const ZCMapInfo* const _apMapinfoObjetos[moNumeroDeTipos];

extern const ZCMapInfo _MapinfoTabla, _MapinfoCampo, _MapinfoIndice, _MapinfoParteIndice, _MapinfoHistorico,
    _MapinfoActualizacion, _MapinfoComponenteActualizacion, _MapinfoIndiceComplejo, _MapinfoParteIndiceComplejo,
    _MapinfoVariable, _MapinfoTablaEstatica, _MapinfoTablaEstaticaItem, _MapinfoTrigger, _MapinfoDibujo,
    _MapinfoRejilla, _MapinfoColumna, _MapinfoArbol, _MapinfoCasillero, _MapinfoFormulario, _MapinfoControl,
    _MapinfoSubcontrol, _MapinfoMultiVista, _MapinfoImpresoraLogica, _MapinfoInforme, _MapinfoSeccionInforme,
    _MapinfoControlInforme, _MapinfoAgrupamientoInforme, _MapinfoCalculoInforme, _MapinfoBusqueda,
    _MapinfoComponenteBusqueda, _MapinfoLupa, _MapinfoLocalizador, _MapinfoIndiceLocalizador, _MapinfoCesta,
    _MapinfoProceso, _MapinfoFuncion, _MapinfoDemonio, _MapinfoEventoConnect, _MapinfoEventoSlot, _MapinfoInstruccion,
    _MapinfoDll, _MapinfoAction, _MapinfoMenu, _MapinfoToolbar, _MapinfoLanzadorAction, _MapinfoTuboLista,
    _MapinfoTuboFicha, _MapinfoProtocoloTCP, _MapinfoProtocoloUDP, _MapinfoMenuArbol, _MapinfoEncarpetado,
    _MapinfoConstante, _MapinfoMarco, _MapinfoDock, _MapinfoBlocFormularios, _MapinfoDrop, _MapinfoCola,
    _MapinfoEsquema, _MapinfoEsquemaItem, _MapinfoMultipanel, _MapinfoDllFuncion, _MapinfoInsertarEn,
    _MapinfoDispositivoSerie, _MapinfoDllFuncionParam, _MapinfoFicheroAdjunto, _MapinfoSvg, _MapinfoSvgcontrol,
    _MapinfoSubindexador, _MapinfoIntercomunicador, _MapinfoCondicionEstilo, _MapinfoCoverFlow, _MapinfoAlternadorLista,
    _MapinfoComboBox, _MapinfoListView, _MapinfoPVCListaQML, _MapinfoUserRole, _MapinfoAuxModel, _MapinfoTitanGrid,
    _MapinfoTitanCol, _MapinfoTitanBand, _MapinfoFormularioQML, _MapinfoTraspasoCampo, _MapinfoFichaExtension;
