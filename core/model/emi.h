#pragma once

#include <QDataStream>
#include <QMetaType>

/// The 83 kinds of project objects. The numbers are stored in boxes and sent to servers.
enum EMITipoMapObjeto : int {
    moNinguno = -1,
    moTabla = 0,
    moCampo = 1,
    moIndice = 2,
    moParteIndice = 3,
    moHistorico = 4,
    moActualizacion = 5,
    moComponenteActualizacion = 6,
    moIndiceComplejo = 7,
    moParteIndiceComplejo = 8,
    moVariable = 9,
    moTablaEstatica = 10,
    moTablaEstaticaItem = 11,
    moTrigger = 12,
    moDibujo = 13,
    moRejilla = 14,
    moColumna = 15,
    moArbol = 16,
    moCasillero = 17,
    moFormulario = 18,
    moControl = 19,
    moSubcontrol = 20,
    moMultiVista = 21,
    moImpresoraLogica = 22,
    moInforme = 23,
    moSeccionInforme = 24,
    moControlInforme = 25,
    moAgrupamientoInforme = 26,
    moCalculoInforme = 27,
    moBusqueda = 28,
    moComponenteBusqueda = 29,
    moLupa = 30,
    moLocalizador = 31,
    moIndiceLocalizador = 32,
    moCesta = 33,
    moProceso = 34,
    moFuncion = 35,
    moDemonio = 36,
    moEventoConnect = 37,
    moEventoSlot = 38,
    moInstruccion = 39,
    moDll = 40,
    moAction = 41,
    moMenu = 42,
    moToolbar = 43,
    moLanzadorAction = 44,
    moTuboLista = 45,
    moTuboFicha = 46,
    moProtocoloTCP = 47,
    moProtocoloUDP = 48,
    moMenuArbol = 49,
    moEncarpetado = 50,
    moConstante = 51,
    moMarco = 52,
    moDock = 53,
    moBlocFormularios = 54,
    moDrop = 55,
    moCola = 56,
    moEsquema = 57,
    moEsquemaItem = 58,
    moMultipanel = 59,
    moDllFuncion = 60,
    moInsertarEn = 61,
    moDispositivoSerie = 62,
    moDllFuncionParam = 63,
    moFicheroAdjunto = 64,
    moSvg = 65,
    moSvgcontrol = 66,
    moSubindexador = 67,
    moIntercomunicador = 68,
    moCondicionEstilo = 69,
    moCoverFlow = 70,
    moAlternadorLista = 71,
    moComboBox = 72,
    moListView = 73,
    moPVCListaQML = 74,
    moUserRole = 75,
    moAuxModel = 76,
    moTitanGrid = 77,
    moTitanCol = 78,
    moTitanBand = 79,
    moFormularioQML = 80,
    moTraspasoCampo = 81,
    moFichaExtension = 82,
    moNumeroDeTipos = 83
};

constexpr bool EsTipoMapObjeto(int kind) { return kind >= 0 && kind < moNumeroDeTipos; }

/// How the value of a property is stored, compared and streamed.
enum EMITipoDeDato : int {
    tdNinguno = -1,
    tdIdentificador = 0,      ///< ZCIdentificadorPrimario
    tdReferencia = 1,         ///< ZCIdentificadorRef
    tdReferenciaTotal = 2,    ///< ZCIdentificadorTotal
    tdTextosIdiomas = 3,      ///< ZCStringsMapIdiomas
    tdTexto = 4,              ///< QString
    tdListaTextos = 5,        ///< QStringList
    tdFormula = 6,            ///< ZCFormula
    tdListaFormulas = 7,      ///< QList<ZCFormula>
    tdBool = 8,               ///< bool
    tdDouble = 9,             ///< double
    tdInt8 = 10,              ///< signed char
    tdUInt8 = 11,             ///< unsigned char
    tdInt16 = 12,             ///< short
    tdUInt16 = 13,            ///< unsigned short
    tdInt32 = 14,             ///< int
    tdUInt32 = 15,            ///< unsigned int
    tdVacio16 = 16,           ///< nothing
    tdVacio17 = 17,           ///< nothing
    tdColor = 18,             ///< ZCColor
    tdFont = 19,              ///< ZCFont
    tdImagen = 20,            ///< ZCImagen
    tdRegion = 21,            ///< QRegion
    tdParametro = 22,         ///< QString whose real type depends on other properties of the object
    tdControl = 23,           ///< QString, composite identifier of a control
    tdScript = 24,            ///< QString, path of a script in a file bank
    tdListaCampoFormula = 25, ///< QList<QPair<ZCIdentificadorPrimario, ZCFormula>>
    tdNumeroDeTipos = 26
};

/// How a property is edited.
enum EMITipoEditor : int {
    teNormal = 0,    ///< by its data type
    teCalculada = 1, ///< read-only: computed each time it is read, never stored
    teLista = 2,     ///< one value of a choice list
    teListaEditable = 3,
    teCampo = 4,       ///< a field of the property's table, kept as a formula
    teCampoObjeto = 5, ///< an object field of that table
    teListaTextos = 6,
    teSerieWindows = 7,
    teSeriePosix = 8,
    tePlataformas = 9,
    teFichero = 10,
    teDirectorio = 11,
    teBits = 12,        ///< a set of flags
    teFormulaFicha = 13 ///< a formula without the fields of record extensions
};

/// What an object works on, and what it produces.
enum EMIOrigenDeDatos : int { odNinguno = 0, odFicha = 1, odLista = 2 };

/// The properties that every object has outside its kind's list.
enum EPropiedadComun : int { pcIdentificador = 0, pcNombre = 1, pcEstilos = 2, pcComentarios = 3, pcTablaAsociada = 4 };

/// Bits of a kind.
enum EMIEstiloTipo : quint16 {
    etMainObjeto = 0x0001,
    etSubObjeto = 0x0002,
    etAsociadoTabla = 0x0004,
    etCajaDeDatos = 0x0008,
    etCajaDeObjetos = 0x0010,
    etIdentificadorDisabled = 0x0020,
    etAuto = 0x0040,
    etOrdenFisico = 0x0080,
    etPermiteTablaVacia = 0x0100,
    etImpedirAltaManual = 0x0200,
    etDisparable = 0x0400,
    etAparcable = 0x0800,
    etSubObjetoVIP = 0x1000,
    etOcultarEnPropertyTree = 0x2000
};

/// Bits of an object's styles word.
enum EMIEstiloObjeto : quint32 {
    eoPrivado = 0x1,
    eoHeredable = 0x2,
    eoArrastrableCopiar = 0x4,
    eoArrastrableMover = 0x8,
    eoPuntoDeInsercion = 0x10,
    eoEjecutableEnRemoto = 0x20,
    eoAccesibleWeb = 0x40,
    eoBloqueoDuro = 0x80,
    eoVertical = 0x100,
    eoSimpleClickDispara = 0x200,
    eoPuntoInterrupcion = 0x400,
    eoUnaRamaAbierta = 0x800,
    eoSinBarraDeTitulo = 0x1000,
    eoSinMenuDeSistema = 0x2000,
    eoSinMinimizar = 0x4000,
    eoSinMaximizar = 0x8000,
    eoSinCerrar = 0x10000,
    eoVentana = 0x1F000, ///< the five of a window
    eoRetardoValueChanged = 0x20000,
    eoAuto = 0x80000000
};

/// A kind is 16 bits on a stream, so "no kind" comes back as 65535: test it with EsTipoMapObjeto.
inline QDataStream& operator<<(QDataStream& s, const EMITipoMapObjeto& kind) { return s << qint16(kind); }
inline QDataStream& operator>>(QDataStream& s, EMITipoMapObjeto& kind)
{
    quint16 n = 0;
    s >> n;
    kind = EMITipoMapObjeto(n);
    return s;
}

Q_DECLARE_METATYPE(EMITipoMapObjeto)
