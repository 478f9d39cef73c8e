#include "core/kinds/ZCInstruInfo.h"

#include "core/kinds/HaceFalta.h"
#include "core/kinds/Variable.h"

#include <QCoreApplication>

#include <iterator>

namespace {

struct Parametro
{
    const char* descripcion;
    EMITipoDeDato tipo;
    EMITipoMapObjeto kind = moNinguno;
    EMITipoEditor editor = teNormal;
    bool declaraVariable = false;
    int tipoVariable = -1;
    bool puedeFaltar = false; ///< the command asks whether it is there, or 0 is what people mean without it
};

/// A formula that may be missing where other commands need what stands there.
constexpr Parametro FormulaSiHay(const char* descripcion)
{
    Parametro p{descripcion, tdFormula};
    p.puedeFaltar = true;
    return p;
}

constexpr Parametro Variable(const char* descripcion, int tipo = -1)
{
    return {descripcion, tdIdentificador, moVariable, teListaEditable, true, tipo};
}

// clang-format off
// Objects of the process or of the table of the place.
constexpr Parametro IdCampo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de campo"), tdIdentificador, moCampo};
constexpr Parametro IdCampoEmail{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de campo de correo"), tdIdentificador, moCampo};
constexpr Parametro IdCampoObjeto{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de campo objeto"), tdIdentificador, moCampo};
constexpr Parametro IdCampoObjetoDibujo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de campo objeto de dibujo"), tdIdentificador, moCampo};
constexpr Parametro IdCampoTablaSeleccionada{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de campo de la tabla seleccionada"), tdIdentificador, moCampo};
constexpr Parametro IdControlFormulario{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de control contenedor de formularios"), tdIdentificador, moControl};
constexpr Parametro IdDock{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de dock"), tdIdentificador, moDock};
constexpr Parametro IdEventoSlot{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de manejador de evento"), tdIdentificador, moEventoSlot};
constexpr Parametro IdHistorico{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de plural"), tdIdentificador, moHistorico};
constexpr Parametro IdIndice{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de índice"), tdIdentificador, moIndice};
constexpr Parametro IdSubcontrolFormulario{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de subcontrol"), tdIdentificador, moSubcontrol};
constexpr Parametro IdVariableLocalObjeto{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local del objeto"), tdIdentificador, moVariable};

// Local variables of the process, made when their name is new.
constexpr Parametro IdVariableLocal = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local"));
constexpr Parametro IdVariableLocalArray = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local array"));
constexpr Parametro IdVariableLocalArrayPuertos = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local array numérica de retorno de puertos"), tvNumerico);
constexpr Parametro IdVariableLocalBucle = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de bucle"), tvNumerico);
constexpr Parametro IdVariableLocalRetorno = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local de retorno"));
constexpr Parametro IdVariableLocalRetornoAlfa = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoAlto = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de alto"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoAncho = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de ancho"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoBytesMemoriaLibre = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de bytes de memoria libre"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoBytesMemoriaTotal = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de bytes de memoria total"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoCaracter = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de carácter"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoCarpetaEnCurso = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de carpeta en curso"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoDimensionX = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de dimensión X"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoDimensionY = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de dimensión Y"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoDirectorio = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si es directorio"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoEjecucion = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si es ejecutable"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoEnlace = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si es enlace"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoErrorScript = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de error de script"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoEscritura = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si permite escritura"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoFecha = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local de fecha de retorno"), tvFecha);
constexpr Parametro IdVariableLocalRetornoFichero = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si es fichero"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoFilas = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de número de filas"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoHora = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local de hora de retorno"), tvHora);
constexpr Parametro IdVariableLocalRetornoLANOk = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si hay conexión por red local"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoLectura = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si permite lectura"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoMensaje = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de mensaje"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoMensajeError = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de mensaje de error"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoModemOk = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si hay conexión por módem"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoNumerico = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoNumeroEmails = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de número de correos"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoOculto = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si está oculto"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoOk = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de ok"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoOkScript = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de ok de script"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoPassword = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de contraseña"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoPermisosGrupo = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de permisos del grupo"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoPermisosOtros = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de permisos de otros"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoPermisosPropietario = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de permisos del propietario"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoPermisosUsuario = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de permisos del usuario"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoPorcentajeMemoriaOcupada = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de porcentaje de memoria ocupada"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoPosicion = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de posición"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoPropietario = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de propietario"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoProxyOk = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si hay conexión por proxy"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoRaiz = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si es raíz"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoRatio = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de ratio"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoScript = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local de retorno de script"));
constexpr Parametro IdVariableLocalRetornoSenda = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de senda"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoSendaEnCurso = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local alfabética de retorno de senda en curso"), tvAlfabetico);
constexpr Parametro IdVariableLocalRetornoSiHaActualizado = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si ha actualizado"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoSize = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local numérica de retorno de tamaño"), tvNumerico);
constexpr Parametro IdVariableLocalRetornoSoloLectura = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de si es de sólo lectura"), tvBooleano);
constexpr Parametro IdVariableLocalRetornoValidacion = Variable(QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable local booleana de retorno de validación"), tvBooleano);

// Objects of the project.
constexpr Parametro IdAction{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de acción"), tdReferencia, moAction};
constexpr Parametro IdBusqueda{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de búsqueda"), tdReferencia, moBusqueda};
constexpr Parametro IdCola{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de cola"), tdReferencia, moCola};
constexpr Parametro IdDispositivoSerie{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de dispositivo serie"), tdReferencia, moDispositivoSerie};
constexpr Parametro IdFormulario{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de formulario"), tdReferencia, moFormulario};
constexpr Parametro IdImpresoraLogica{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de impresora lógica"), tdReferencia, moImpresoraLogica};
constexpr Parametro IdIndiceComplejo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de índice complejo"), tdReferencia, moIndiceComplejo};
constexpr Parametro IdInforme{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de informe"), tdReferencia, moInforme};
constexpr Parametro IdLocalizador{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de localizador"), tdReferencia, moLocalizador};
constexpr Parametro IdProceso{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de proceso"), tdReferencia, moProceso};
constexpr Parametro IdProtocoloTCP{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de protocolo TCP"), tdReferencia, moProtocoloTCP};
constexpr Parametro IdProtocoloUDP{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de protocolo UDP"), tdReferencia, moProtocoloUDP};
constexpr Parametro IdRejilla{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de rejilla"), tdReferencia, moRejilla};
constexpr Parametro IdTabla{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de tabla"), tdReferencia, moTabla};
constexpr Parametro IdTuboFicha{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de tubo de ficha"), tdReferencia, moTuboFicha};
constexpr Parametro IdTuboLista{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de tubo de lista"), tdReferencia, moTuboLista};
constexpr Parametro IdVariableGlobal{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de variable global"), tdReferencia, moVariable};
constexpr Parametro IdObjetoDisparable{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de objeto"), tdReferenciaTotal};
constexpr Parametro IdControlCompuestoFormulario{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de control"), tdControl, moControl};
constexpr Parametro PathFileScript{QT_TRANSLATE_NOOP("ZCInstruInfo", "Path scrip file"), tdScript};

// Names and other plain texts.
constexpr Parametro Codificacion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Codificación"), tdTexto, moNinguno, teListaTextos, false, -1, true};
constexpr Parametro Comentario{QT_TRANSLATE_NOOP("ZCInstruInfo", "Comentario"), tdTexto};
constexpr Parametro Driver{QT_TRANSLATE_NOOP("ZCInstruInfo", "Driver"), tdTexto, moNinguno, teListaTextos};
constexpr Parametro IdBD{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de base de datos"), tdTexto};
constexpr Parametro IdBDCombo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de base de datos"), tdTexto, moNinguno, teListaTextos};
constexpr Parametro IdCesta{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de cesta"), tdTexto};
constexpr Parametro IdCestaCombo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Identificador de cesta"), tdTexto, moCesta, teListaTextos};
constexpr Parametro IdFicha{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de ficha"), tdTexto};
constexpr Parametro IdFichaCombo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de ficha"), tdTexto, moNinguno, teListaTextos};
constexpr Parametro IdFicheroCombo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de fichero"), tdTexto, moNinguno, teListaTextos};
constexpr Parametro IdInterprete{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de intérprete"), tdTexto};
constexpr Parametro IdInterpreteCombo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de intérprete"), tdTexto, moNinguno, teListaTextos};
constexpr Parametro IdObjeto{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de objeto"), tdTexto};
constexpr Parametro IdObjetoCombo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de objeto"), tdTexto, moNinguno, teListaTextos};
constexpr Parametro NombreFichero{QT_TRANSLATE_NOOP("ZCInstruInfo", "Manejador de fichero"), tdTexto};
constexpr Parametro NombreFuente{QT_TRANSLATE_NOOP("ZCInstruInfo", "Nombre de fuente"), tdTexto};
constexpr Parametro NombrePaleta{QT_TRANSLATE_NOOP("ZCInstruInfo", "Nombre de paleta"), tdTexto};

// Choices.
constexpr Parametro EsperarRespuesta{QT_TRANSLATE_NOOP("ZCInstruInfo", "Esperar respuesta"), tdInt8, moNinguno, teLista};
constexpr Parametro FichasProcesar{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fichas a procesar"), tdInt8, moNinguno, teLista};
constexpr Parametro Icono{QT_TRANSLATE_NOOP("ZCInstruInfo", "Icono"), tdInt8, moNinguno, teLista};
constexpr Parametro ModoApertura{QT_TRANSLATE_NOOP("ZCInstruInfo", "Modo de apertura"), tdInt8, moNinguno, teLista};
constexpr Parametro ModoEjecucion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Modo de ejecución"), tdInt8, moNinguno, teLista};
constexpr Parametro ModoLanzarAplicacion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Modo de lanzar la aplicación"), tdInt8, moNinguno, teLista};
constexpr Parametro Orden{QT_TRANSLATE_NOOP("ZCInstruInfo", "Orden"), tdInt8, moNinguno, teLista};
constexpr Parametro OrdenBytes{QT_TRANSLATE_NOOP("ZCInstruInfo", "Orden de los bytes"), tdInt8, moNinguno, teLista};
constexpr Parametro Recursivo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Recursivo"), tdInt8, moNinguno, teLista};
constexpr Parametro SendaCompleta{QT_TRANSLATE_NOOP("ZCInstruInfo", "Senda completa"), tdInt8, moNinguno, teLista};
constexpr Parametro Tipo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Tipo"), tdInt8, moNinguno, teLista};
constexpr Parametro TipoCarpetas{QT_TRANSLATE_NOOP("ZCInstruInfo", "Tipo de carpetas"), tdInt8, moNinguno, teLista};
constexpr Parametro TipoFicheroExportarInfExt{QT_TRANSLATE_NOOP("ZCInstruInfo", "Tipo de fichero"), tdInt8, moNinguno, teLista};
constexpr Parametro TipoOrigenDefinicionInfExt{QT_TRANSLATE_NOOP("ZCInstruInfo", "Origen de definición informe"), tdInt8, moNinguno, teLista};
constexpr Parametro TipoOrigenDefinicionTextoInfExt{QT_TRANSLATE_NOOP("ZCInstruInfo", "Origen de definición plantilla de texto"), tdInt8, moNinguno, teLista};
constexpr Parametro ImpresoraPorDefecto{QT_TRANSLATE_NOOP("ZCInstruInfo", "Impresora por defecto"), tdBool};
constexpr Parametro DockFeatures{QT_TRANSLATE_NOOP("ZCInstruInfo", "Dock features"), tdUInt8, moNinguno, teBits};

// Formulas.
constexpr Parametro FormulaAsunto{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de asunto"), tdFormula};
constexpr Parametro FormulaBCC{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de copia oculta"), tdFormula};
constexpr Parametro FormulaByte{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de byte"), tdFormula};
constexpr Parametro FormulaCC{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de copia"), tdFormula};
constexpr Parametro FormulaCadena{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de cadena"), tdFormula};
constexpr Parametro FormulaCampoResolucion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de campo de resolución"), tdFormula, moNinguno, teCampo};
constexpr Parametro FormulaCaracterMarca{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de carácter de marca"), tdFormula};
constexpr Parametro FormulaClaveRaiz = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de clave raíz"));
constexpr Parametro FormulaComando{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de comando"), tdFormula};
constexpr Parametro FormulaComandoSQL{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de comando SQL"), tdFormula};
constexpr Parametro FormulaCondicion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de condición"), tdFormula};
constexpr Parametro FormulaCondicionModoAvanzar{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de condición de modo sólo avanzar"), tdFormula};
constexpr Parametro FormulaContrasena = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de contraseña"));
constexpr Parametro FormulaCuerpoMensaje{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de cuerpo de mensaje"), tdFormula};
constexpr Parametro FormulaDSN{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de DSN, cadena de conexión ODBC o nombre de base de datos"), tdFormula};
constexpr Parametro FormulaDato{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de dato"), tdFormula};
constexpr Parametro FormulaDefinicionInfExt{QT_TRANSLATE_NOOP("ZCInstruInfo", "Definición informe"), tdFormula};
constexpr Parametro FormulaDefinicionTextoInfExt{QT_TRANSLATE_NOOP("ZCInstruInfo", "Definición plantilla de texto"), tdFormula};
constexpr Parametro FormulaDescripcion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de descripción"), tdFormula};
constexpr Parametro FormulaDestinatario{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de destinatario"), tdFormula};
constexpr Parametro FormulaDominioIPServidor{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de dominio o IP del servidor"), tdFormula};
constexpr Parametro FormulaEntrada{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de entrada"), tdFormula};
constexpr Parametro FormulaExpresionRegular = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de expresión regular"));
constexpr Parametro FormulaFecha{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de fecha"), tdFormula};
constexpr Parametro FormulaFiltro{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de filtro"), tdFormula};
constexpr Parametro FormulaFiltroArchivos{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de filtro de archivos"), tdFormula};
constexpr Parametro FormulaHora{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de hora"), tdFormula};
constexpr Parametro FormulaMensaje{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de mensaje"), tdFormula};
constexpr Parametro FormulaNivel{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de nivel"), tdFormula};
constexpr Parametro FormulaNombreColumna{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de nombre de columna"), tdFormula};
constexpr Parametro FormulaNombrePropiedad{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de nombre de propiedad"), tdFormula};
constexpr Parametro FormulaNumero{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de número"), tdFormula};
constexpr Parametro FormulaNumeroBytes{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de número de bytes"), tdFormula};
constexpr Parametro FormulaNumeroCampo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de número de campo"), tdFormula};
constexpr Parametro FormulaNumeroColumna{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de número de columna"), tdFormula};
constexpr Parametro FormulaOpcionesConexion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de opciones de conexión"), tdFormula};
constexpr Parametro FormulaParametros{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de parámetros"), tdFormula};
constexpr Parametro FormulaParametrosInfExt{QT_TRANSLATE_NOOP("ZCInstruInfo", "Parámetros en formato id1:valor1|id2:valor2..."), tdFormula};
constexpr Parametro FormulaPermisosGrupo{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de permisos del grupo"), tdFormula};
constexpr Parametro FormulaPermisosOtros{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de permisos de otros"), tdFormula};
constexpr Parametro FormulaPermisosPropietario{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de permisos del propietario"), tdFormula};
constexpr Parametro FormulaPermisosUsuario{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de permisos del usuario"), tdFormula};
constexpr Parametro FormulaPorcentajeRealizadoProceso = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de porcentaje realizado del proceso"));
constexpr Parametro FormulaPosicion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de posición"), tdFormula};
constexpr Parametro FormulaPuerto{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de puerto"), tdFormula};
constexpr Parametro FormulaPuertoServidor{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de puerto del servidor"), tdFormula};
constexpr Parametro FormulaRemitente{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de remitente"), tdFormula};
constexpr Parametro FormulaResolucion{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de resolución"), tdFormula};
constexpr Parametro FormulaReturnCodeApp = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de código de retorno de la aplicación"));
constexpr Parametro FormulaSenda{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de senda"), tdFormula};
constexpr Parametro FormulaSendaDestino{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de senda de destino"), tdFormula};
constexpr Parametro FormulaSendaOrigen{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de senda de origen"), tdFormula};
constexpr Parametro FormulaSendaPorDefecto{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de senda por defecto"), tdFormula};
constexpr Parametro FormulaSendaSeccion = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de senda de sección"));
constexpr Parametro FormulaSendaZRL{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de senda ZRL"), tdFormula};
constexpr Parametro FormulaSendaZRLDestino{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de senda ZRL de destino"), tdFormula};
constexpr Parametro FormulaSendaZRLOrigen{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de senda ZRL de origen"), tdFormula};
constexpr Parametro FormulaTamano{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de tamaño"), tdFormula};
constexpr Parametro FormulaTexto{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de texto"), tdFormula};
constexpr Parametro FormulaTextoScript{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de texto del script"), tdFormula};
constexpr Parametro FormulaTiempoEsperaEnMilisegundos = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de tiempo de espera en milisegundos"));
constexpr Parametro FormulaTiempoEsperaEnSegundos = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de tiempo de espera en segundos"));
constexpr Parametro FormulaTituloOpcional{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de título (opcional)"), tdFormula};
constexpr Parametro FormulaUInt16{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de entero de 16 bits sin signo"), tdFormula};
constexpr Parametro FormulaUInt32{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de entero de 32 bits sin signo"), tdFormula};
constexpr Parametro FormulaUInt64{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de entero de 64 bits sin signo"), tdFormula};
constexpr Parametro FormulaURL{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de URL"), tdFormula};
constexpr Parametro FormulaUsuario = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de usuario"));
constexpr Parametro FormulaValorIncremento{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de valor de incremento"), tdFormula};
constexpr Parametro FormulaValorInicial = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de valor inicial"));
constexpr Parametro FormulaValorPropiedad{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmula de valor de propiedad"), tdFormula};
constexpr Parametro TextoHojaEstiloCss = FormulaSiHay(QT_TRANSLATE_NOOP("ZCInstruInfo", "Texto de hoja de estilo CSS"));
constexpr Parametro FormulasParametros{QT_TRANSLATE_NOOP("ZCInstruInfo", "Fórmulas de los parámetros"), tdListaFormulas};
// clang-format on

/// Where a command may stand, and what it needs.
enum Estilo : quint16 {
    sinOrigen = 0x01,
    ficha = 0x02,
    lista = 0x04,
    todo = sinOrigen | ficha | lista,
    transacciona = 0x10,
    grafica = 0x20,
    soloCliente = 0x40,  ///< the server does not have it
    adorno = 0x80,       ///< what shows, hides or sounds, and gives nothing back: a server may pass over it
    cambiaFicha = 0x100, ///< changes the record of its place, which somebody else has to store
    cambiaLista = 0x200, ///< the same of the list
    condicion = 0x400,   ///< decides whether its block runs
    repite = 0x800       ///< runs its block several times with what it is given itself
};

struct Comando
{
    EMIComandoInstruccion comando;
    const char* descripcion;
    const char* icono;
    int estilo;
    EINGruposInstrucciones grupo;
    EMIDestinoInstruccion destino;
    int minimo;
    const Parametro* parametros[6] = {};

    constexpr int NumeroParametros() const
    {
        int n = 0;
        while (n < 6 && parametros[n])
            ++n;
        return n;
    }
};

// clang-format off
constexpr Comando comandos[] = {
    {ciLibre, QT_TRANSLATE_NOOP("ZCInstruInfo", "Libre"), "mti_libre",
     todo, giControlesDeFlujo, diSinBloque, 0},
    {ciAPIZINGetCampoNombrePorID, QT_TRANSLATE_NOOP("ZCInstruInfo", "APIZIN: Get nombre de campo por identificador (Obsoleto)"), "mti_fichacampos",
     todo, giAPI, diSinBloque, 3, {&IdTabla, &IdCampoTablaSeleccionada, &IdVariableLocalRetornoAlfa}},
    {ciAPIZINGetCampoNombrePorNum, QT_TRANSLATE_NOOP("ZCInstruInfo", "APIZIN: Get nombre de campo por número (Obsoleto)"), "mti_fichacampos",
     todo, giAPI, diSinBloque, 3, {&IdTabla, &FormulaNumeroCampo, &IdVariableLocalRetornoAlfa}},
    {ciAPIZINGetCampoPorNum, QT_TRANSLATE_NOOP("ZCInstruInfo", "APIZIN: Get campo por número (Obsoleto)"), "mti_fichacampos",
     ficha, giAPI, diSinBloque, 2, {&FormulaNumeroCampo, &IdVariableLocalRetorno}},
    {ciAPIZINGetNumeroCampoPorID, QT_TRANSLATE_NOOP("ZCInstruInfo", "APIZIN: Get numero de campo por identificador (Obsoleto)"), "mti_fichacampos",
     todo, giAPI, diSinBloque, 3, {&IdTabla, &IdCampoTablaSeleccionada, &IdVariableLocalRetornoNumerico}},
    {ciAPIZINGetNumeroCampos, QT_TRANSLATE_NOOP("ZCInstruInfo", "APIZIN: Get número de campos (Obsoleto)"), "mti_fichacampos",
     todo, giAPI, diSinBloque, 2, {&IdTabla, &IdVariableLocalRetornoNumerico}},
    {ciAPIZINSetCampoPorNum, QT_TRANSLATE_NOOP("ZCInstruInfo", "APIZIN: Set campo por número (Obsoleto)"), "mti_fichacampos",
     ficha | cambiaFicha, giAPI, diSinBloque, 2, {&FormulaNumeroCampo, &FormulaDato}},
    {ciArraySet, QT_TRANSLATE_NOOP("ZCInstruInfo", "Array: Set ítem"), "mti_variables",
     todo, giVariables, diSinBloque, 3, {&IdVariableLocalArray, &FormulaPosicion, &FormulaDato, &IdVariableLocalRetornoOk}},
    {ciArrayInsertarItem, QT_TRANSLATE_NOOP("ZCInstruInfo", "Array: Insertar ítem"), "mti_variables",
     todo, giVariables, diSinBloque, 3, {&IdVariableLocalArray, &FormulaPosicion, &FormulaDato, &IdVariableLocalRetornoOk}},
    {ciArrayOrdenar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Array: Ordenar"), "mti_variables",
     todo, giVariables, diSinBloque, 2, {&IdVariableLocalArray, &Orden, &IdVariableLocalRetornoOk}},
    {ciArrayEliminarItem, QT_TRANSLATE_NOOP("ZCInstruInfo", "Array: Eliminar ítem"), "mti_variables",
     todo, giVariables, diSinBloque, 2, {&IdVariableLocalArray, &FormulaPosicion, &IdVariableLocalRetornoOk}},
    {ciArrayEliminarAll, QT_TRANSLATE_NOOP("ZCInstruInfo", "Array: Eliminar todos los ítems"), "mti_variables",
     todo, giVariables, diSinBloque, 1, {&IdVariableLocalArray}},
    {ciArrayGetSize, QT_TRANSLATE_NOOP("ZCInstruInfo", "Array: Get número de ítems"), "mti_variables",
     todo, giVariables, diSinBloque, 2, {&IdVariableLocalArray, &IdVariableLocalRetornoNumerico}},
    {ciBDConectar, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: Conectar"), "mti_basedatos",
     todo, giBasesDeDatosExternas, diMismoOrigen, 2, {&IdBDCombo, &FormulaUsuario, &FormulaContrasena, &IdVariableLocalRetornoOk, &IdVariableLocalRetornoMensaje}},
    {ciBDFinalizarRecorrerLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: Finalizar recorrer lista sin procesar más filas"), "mti_basedatos",
     todo, giBasesDeDatosExternas, diSinBloque, 1, {&IdBDCombo}},
    {ciBDGetColumnaPorNombre, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: Get columna por nombre"), "mti_basedatos",
     todo, giBasesDeDatosExternas, diSinBloque, 3, {&IdBDCombo, &FormulaNombreColumna, &IdVariableLocalRetorno}},
    {ciBDGetColumnaPorNum, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: Get columna por número"), "mti_basedatos",
     todo, giBasesDeDatosExternas, diSinBloque, 3, {&IdBDCombo, &FormulaNumeroColumna, &IdVariableLocalRetorno}},
    {ciBDGetNombreColumnaPorNum, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: Get nombre de columna por número"), "mti_basedatos",
     todo, giBasesDeDatosExternas, diSinBloque, 3, {&IdBDCombo, &FormulaNumeroColumna, &IdVariableLocalRetornoAlfa}},
    {ciBDGetNumColumnas, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: Get número de columnas"), "mti_basedatos",
     todo, giBasesDeDatosExternas, diSinBloque, 2, {&IdBDCombo, &IdVariableLocalRetornoNumerico}},
    {ciBDRecorrerLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: Recorrer lista"), "mti_basedatos",
     todo | repite, giBasesDeDatosExternas, diMismoOrigen, 1, {&IdBDCombo}},
    {ciBDCrearManejador, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: Crear manejador"), "mti_basedatos",
     todo, giBasesDeDatosExternas, diSinBloque, 3, {&IdBD, &Driver, &FormulaDSN, &FormulaOpcionesConexion, &FormulaDominioIPServidor, &FormulaPuertoServidor}},
    {ciBDSql, QT_TRANSLATE_NOOP("ZCInstruInfo", "BD: SQL"), "mti_basedatos",
     todo, giBasesDeDatosExternas, diMismoOrigen, 3, {&IdBDCombo, &FormulaComandoSQL, &IdVariableLocalRetornoFilas, &FormulaCondicionModoAvanzar}},
    {ciFor, QT_TRANSLATE_NOOP("ZCInstruInfo", "For"), "mti_for",
     todo | repite, giControlesDeFlujo, diMismoOrigen, 3, {&IdVariableLocalBucle, &FormulaValorInicial, &FormulaCondicion, &FormulaValorIncremento}},
    {ciRem, QT_TRANSLATE_NOOP("ZCInstruInfo", "Rem"), "mti_rem",
     todo, giControlesDeFlujo, diSinBloque, 0, {&Comentario}},
    {ciIf, QT_TRANSLATE_NOOP("ZCInstruInfo", "If"), "mti_if",
     todo | condicion, giControlesDeFlujo, diMismoOrigen, 1, {&FormulaCondicion}},
    {ciElse, QT_TRANSLATE_NOOP("ZCInstruInfo", "Else"), "mti_if",
     todo | condicion, giControlesDeFlujo, diMismoOrigen, 0},
    {ciElseIf, QT_TRANSLATE_NOOP("ZCInstruInfo", "Else if"), "mti_if",
     todo | condicion, giControlesDeFlujo, diMismoOrigen, 1, {&FormulaCondicion}},
    {ciMensaje, QT_TRANSLATE_NOOP("ZCInstruInfo", "Mensaje"), "mti_mensaje",
     todo, giDialogos, diSinBloque, 2, {&FormulaMensaje, &Icono, &FormulaTiempoEsperaEnSegundos, &FormulaTituloOpcional}},
    {ciModificarVariableGlobal, QT_TRANSLATE_NOOP("ZCInstruInfo", "Modificar variable global"), "mti_variables",
     todo, giVariables, diSinBloque, 2, {&IdVariableGlobal, &FormulaDato, &IdVariableLocalRetorno}},
    {ciPedirDato, QT_TRANSLATE_NOOP("ZCInstruInfo", "Pedir dato"), "mti_pedirdato",
     todo | grafica | soloCliente, giVariables, diSinBloque, 3, {&FormulaDescripcion, &IdVariableLocalRetorno, &Tipo, &FormulaTituloOpcional, &IdVariableLocalRetornoOk}},
    {ciRecorrerBuffer, QT_TRANSLATE_NOOP("ZCInstruInfo", "Recorrer buffer"), "mti_for",
     todo | repite, giControlesDeFlujo, diMismoOrigen, 2, {&FormulaCadena, &IdVariableLocalRetornoCaracter}},
    {ciSetVariableLocal, QT_TRANSLATE_NOOP("ZCInstruInfo", "Set"), "mti_variables",
     todo, giVariables, diSinBloque, 2, {&IdVariableLocal, &FormulaDato}},
    {ciRegenerarIndicesAllTablas, QT_TRANSLATE_NOOP("ZCInstruInfo", "Regenerar índices de todas las tablas"), "mti_tablas",
     todo | soloCliente, giPendientes, diSinBloque, 0, {&IdVariableLocalRetornoOk}},
    {ciRegenerarDatosTabla, QT_TRANSLATE_NOOP("ZCInstruInfo", "Regenerar area de datos de la tabla"), "mti_tablas",
     todo | soloCliente, giTablas, diSinBloque, 1, {&IdTabla, &IdVariableLocalRetornoOk}},
    {ciRegenerarIndicesTabla, QT_TRANSLATE_NOOP("ZCInstruInfo", "Regenerar índices de la tabla"), "mti_tablas",
     todo | soloCliente, giTablas, diSinBloque, 1, {&IdTabla, &IdVariableLocalRetornoOk}},
    {ciCestaAddFicha, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Añadir ficha"), "mti_cestas",
     ficha, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciCestaAddLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Añadir lista"), "mti_cestas",
     lista, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciCestaCrearLocal, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Crear cesta local"), "mti_cestas",
     todo, giCestas, diSinBloque, 2, {&IdTabla, &IdCesta}},
    {ciCestaExisteFicha, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: ¿Existe la ficha?"), "mti_cestas",
     ficha, giCestas, diSinBloque, 2, {&IdCestaCombo, &IdVariableLocalRetornoPosicion}},
    {ciCestaLimpiar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Limpiar"), "mti_cestas",
     todo, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciCestaProcesar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Procesar"), "mti_cestas",
     todo, giCestas, diLista, 1, {&IdCestaCombo}},
    {ciCestaQuitarFicha, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Quitar ficha"), "mti_cestas",
     ficha, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciCestaQuitarLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Quitar lista"), "mti_cestas",
     lista, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciCestaCruzarLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Cruzar con la lista"), "mti_cestas",
     lista, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciSettingsDeleteKey, QT_TRANSLATE_NOOP("ZCInstruInfo", "Configuración: Eliminar clave"), "mti_configuracion",
     todo, giConfiguracion, diSinBloque, 3, {&FormulaClaveRaiz, &FormulaSendaSeccion, &FormulaEntrada}},
    {ciSettingsGetInt, QT_TRANSLATE_NOOP("ZCInstruInfo", "Configuración: Get número"), "mti_configuracion",
     todo, giConfiguracion, diSinBloque, 4, {&FormulaClaveRaiz, &FormulaSendaSeccion, &FormulaEntrada, &IdVariableLocalRetornoNumerico}},
    {ciSettingsGetString, QT_TRANSLATE_NOOP("ZCInstruInfo", "Configuración: Get texto"), "mti_configuracion",
     todo, giConfiguracion, diSinBloque, 4, {&FormulaClaveRaiz, &FormulaSendaSeccion, &FormulaEntrada, &IdVariableLocalRetornoAlfa}},
    {ciSettingsSetInt, QT_TRANSLATE_NOOP("ZCInstruInfo", "Configuración: Set número"), "mti_configuracion",
     todo, giConfiguracion, diSinBloque, 4, {&FormulaClaveRaiz, &FormulaSendaSeccion, &FormulaEntrada, &FormulaNumero}},
    {ciSettingsSetString, QT_TRANSLATE_NOOP("ZCInstruInfo", "Configuración: Set texto"), "mti_configuracion",
     todo, giConfiguracion, diSinBloque, 4, {&FormulaClaveRaiz, &FormulaSendaSeccion, &FormulaEntrada, &FormulaTexto}},
    {ciEmailAdjuntarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Adjuntar fichero"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &FormulaSenda}},
    {ciEmailEliminarFicheroAdjunto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Eliminar fichero adjunto"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &FormulaNumero}},
    {ciEmailEnviar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Enviar"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &IdVariableLocalRetornoOk}},
    {ciEmailGetAsunto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Get asunto"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &IdVariableLocalRetornoAlfa}},
    {ciEmailGetBCC, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Get copia oculta"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &IdVariableLocalRetornoAlfa}},
    {ciEmailGetCC, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Get copia"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &IdVariableLocalRetornoAlfa}},
    {ciEmailGetCuerpo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Get cuerpo"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &IdVariableLocalRetornoAlfa}},
    {ciEmailGetDestinatario, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Get destinatario"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &IdVariableLocalRetornoAlfa}},
    {ciEmailGetFechaHora, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Get fecha y hora"), "mti_correo",
     ficha, giPendientes, diSinBloque, 3, {&IdCampoEmail, &IdVariableLocalRetornoFecha, &IdVariableLocalRetornoHora}},
    {ciEmailGetNumFicherosAdjuntos, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Get número de ficheros adjuntos"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &IdVariableLocalRetornoNumerico}},
    {ciEmailGetRemitente, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Get remitente"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &IdVariableLocalRetornoAlfa}},
    {ciEmailGuardarFicheroAdjunto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Guardar fichero adjunto"), "mti_correo",
     ficha, giPendientes, diSinBloque, 4, {&IdCampoEmail, &FormulaNumero, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciEmailIniciarConexionEnviar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Iniciar conexión para enviar"), "mti_correo",
     todo, giPendientes, diMismoOrigen, 1, {&FormulaDominioIPServidor}},
    {ciEmailIniciarConexionRecibir, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Iniciar conexión para recibir"), "mti_correo",
     todo, giPendientes, diMismoOrigen, 4, {&FormulaDominioIPServidor, &FormulaUsuario, &FormulaContrasena, &IdVariableLocalRetornoNumeroEmails}},
    {ciEmailRecibirUnCorreo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Recibir un correo"), "mti_correo",
     todo, giPendientes, diMismoOrigen, 3, {&FormulaNumero, &IdVariableLocalRetornoOk, &IdVariableLocalRetornoMensajeError}},
    {ciEmailSetAsunto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Set asunto"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &FormulaAsunto}},
    {ciEmailSetBCC, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Set copia oculta"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &FormulaBCC}},
    {ciEmailSetCC, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Set copia"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &FormulaCC}},
    {ciEmailSetCuerpo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Set cuerpo"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &FormulaCuerpoMensaje}},
    {ciEmailSetDestinatario, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Set destinatario"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &FormulaDestinatario}},
    {ciEmailSetFechaHora, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Set fecha y hora"), "mti_correo",
     ficha, giPendientes, diSinBloque, 3, {&IdCampoEmail, &FormulaFecha, &FormulaHora}},
    {ciEmailSetRemitente, QT_TRANSLATE_NOOP("ZCInstruInfo", "Correo: Set remitente"), "mti_correo",
     ficha, giPendientes, diSinBloque, 2, {&IdCampoEmail, &FormulaRemitente}},
    {ciCerrarInstancia, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cerrar instancia"), "mti_interfaz",
     todo, giPendientes, diSinBloque, 0},
    {ciCerrarVentana, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cerrar ventana"), "mti_interfaz",
     todo, giPendientes, diSinBloque, 0},
    {ciAltaFicha, QT_TRANSLATE_NOOP("ZCInstruInfo", "Alta de ficha"), "mti_fichacampos",
     todo | transacciona, giFichas, diFicha, 1, {&IdFichaCombo}},
    {ciAltaFichaMaestroFormulario, QT_TRANSLATE_NOOP("ZCInstruInfo", "Alta de ficha de maestro con formulario"), "mti_fichacampos",
     ficha | transacciona | grafica | soloCliente | cambiaFicha, giFormularios, diFicha, 2, {&IdCampo, &IdFormulario}},
    {ciComprobarFormulaDinamica, QT_TRANSLATE_NOOP("ZCInstruInfo", "Comprobar fórmula dinámica"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 2, {&IdCampoObjeto, &IdVariableLocalRetornoOk, &IdVariableLocalRetornoMensajeError}},
    {ciExisteEnIndice, QT_TRANSLATE_NOOP("ZCInstruInfo", "¿Ya existe en el índice?"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 2, {&IdIndice, &IdVariableLocalRetornoOk}},
    {ciExisteEnIndicesClaveUnica, QT_TRANSLATE_NOOP("ZCInstruInfo", "¿Ya existe en los índices de clave única?"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 1, {&IdVariableLocalRetornoOk, &IdVariableLocalRetornoMensaje}},
    {ciExportarBinario, QT_TRANSLATE_NOOP("ZCInstruInfo", "Exportar binario"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 2, {&IdCampoObjeto, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciExportarDibujo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Exportar dibujo"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 2, {&IdCampoObjetoDibujo, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciExportarTexto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Exportar texto"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 2, {&IdCampoObjeto, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciGetCampo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get campo"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 2, {&IdCampo, &IdVariableLocalRetorno}},
    {ciHaCambiadoCampo, QT_TRANSLATE_NOOP("ZCInstruInfo", "¿Ha cambiado el campo?"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 2, {&IdCampo, &IdVariableLocalRetornoOk}},
    {ciHaCambiadoFicha, QT_TRANSLATE_NOOP("ZCInstruInfo", "¿Ha cambiado la ficha?"), "mti_fichacampos",
     ficha, giFichas, diSinBloque, 1, {&IdVariableLocalRetornoOk}},
    {ciImportarBinario, QT_TRANSLATE_NOOP("ZCInstruInfo", "Importar binario"), "mti_fichacampos",
     ficha | cambiaFicha, giCampos, diSinBloque, 2, {&IdCampoObjeto, &FormulaSendaOrigen, &IdVariableLocalRetornoOk}},
    {ciImportarDibujo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Importar dibujo"), "mti_fichacampos",
     ficha | cambiaFicha, giCampos, diSinBloque, 2, {&IdCampoObjetoDibujo, &FormulaSendaOrigen, &IdVariableLocalRetornoOk}},
    {ciImportarTexto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Importar texto"), "mti_fichacampos",
     ficha | cambiaFicha, giCampos, diSinBloque, 2, {&IdCampoObjeto, &FormulaSendaOrigen, &IdVariableLocalRetornoOk}},
    {ciLeerFichaMaestro, QT_TRANSLATE_NOOP("ZCInstruInfo", "Leer ficha de maestro"), "mti_fichacampos",
     ficha, giFichas, diFicha, 1, {&IdCampo}},
    {ciLimpiarCampoObjeto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Limpiar campo objeto"), "mti_fichacampos",
     ficha | cambiaFicha, giCampos, diSinBloque, 1, {&IdCampoObjeto}},
    {ciModificarCampo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Modificar campo"), "mti_fichacampos",
     ficha | cambiaFicha, giCampos, diSinBloque, 2, {&IdCampo, &FormulaDato}},
    {ciModificarFichaMaestro, QT_TRANSLATE_NOOP("ZCInstruInfo", "Modificar ficha de maestro"), "mti_fichacampos",
     ficha | transacciona, giFichas, diFicha, 1, {&IdCampo}},
    {ciPedirFormulario, QT_TRANSLATE_NOOP("ZCInstruInfo", "Pedir formulario"), "mti_fichacampos",
     ficha | grafica | soloCliente, giFormularios, diSinBloque, 1, {&IdFormulario, &IdVariableLocalRetornoOk}},
    {ciCrearCopiaFichaMemoria, QT_TRANSLATE_NOOP("ZCInstruInfo", "Crear copia de ficha en memoria"), "mti_fichacampos",
     ficha, giFichas, diSinBloque, 1, {&IdFicha}},
    {ciCrearNuevaFichaMemoria, QT_TRANSLATE_NOOP("ZCInstruInfo", "Crear nueva ficha en memoria"), "mti_fichacampos",
     todo, giFichas, diFicha, 2, {&IdFicha, &IdTabla}},
    {ciProcesarFichaMemoria, QT_TRANSLATE_NOOP("ZCInstruInfo", "Procesar ficha en memoria"), "mti_fichacampos",
     todo, giFichas, diFicha, 1, {&IdFichaCombo}},
    {ciGetAtributosDibujo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get atributos de dibujo"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 4, {&IdCampoObjetoDibujo, &IdVariableLocalRetornoAncho, &IdVariableLocalRetornoAlto, &IdVariableLocalRetornoSize}},
    {ciEditorDibujo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Editor de dibujos"), "mti_fichacampos",
     ficha | grafica | soloCliente | cambiaFicha, giDialogos, diSinBloque, 1, {&IdCampoObjetoDibujo, &FormulaTituloOpcional}},
    {ciCambiarDirectorioPorDefecto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cambiar directorio por defecto"), "mti_ficherosdirectorios",
     todo, giDirectorios, diSinBloque, 1, {&FormulaSenda, &IdVariableLocalRetornoOk}},
    {ciCopiarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Copiar fichero"), "mti_ficherosdirectorios",
     todo, giFicheros, diSinBloque, 2, {&FormulaSendaOrigen, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciCrearDirectorio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Crear directorio"), "mti_ficherosdirectorios",
     todo, giDirectorios, diSinBloque, 2, {&FormulaSenda, &SendaCompleta, &IdVariableLocalRetornoOk}},
    {ciEliminarDirectorio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Eliminar directorio"), "mti_ficherosdirectorios",
     todo, giDirectorios, diSinBloque, 2, {&FormulaSenda, &SendaCompleta, &IdVariableLocalRetornoOk}},
    {ciRenombrarDirectorio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Renombrar directorio"), "mti_ficherosdirectorios",
     todo, giDirectorios, diSinBloque, 2, {&FormulaSendaOrigen, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciEliminarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Eliminar fichero"), "mti_ficherosdirectorios",
     todo, giFicheros, diSinBloque, 1, {&FormulaSenda, &IdVariableLocalRetornoOk}},
    {ciRenombrarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Renombrar fichero"), "mti_ficherosdirectorios",
     todo, giFicheros, diSinBloque, 2, {&FormulaSendaOrigen, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciExisteFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "¿Existe el fichero?"), "mti_ficherosdirectorios",
     todo, giFicheros, diSinBloque, 2, {&FormulaSenda, &IdVariableLocalRetornoOk, &IdVariableLocalRetornoSize}},
    {ciFicheroAbrir, QT_TRANSLATE_NOOP("ZCInstruInfo", "Fichero: Abrir"), "mti_ficherosdirectorios",
     todo, giFicheros, diMismoOrigen, 5, {&NombreFichero, &FormulaSenda, &ModoApertura, &IdVariableLocalRetornoOk, &Codificacion}},
    {ciFicheroGrabarLinea, QT_TRANSLATE_NOOP("ZCInstruInfo", "Fichero: Grabar línea"), "mti_ficherosdirectorios",
     todo, giFicheros, diSinBloque, 2, {&IdFicheroCombo, &FormulaDato, &IdVariableLocalRetornoOk}},
    {ciFicheroLeerLinea, QT_TRANSLATE_NOOP("ZCInstruInfo", "Fichero: Leer línea"), "mti_ficherosdirectorios",
     todo, giFicheros, diSinBloque, 2, {&IdFicheroCombo, &IdVariableLocalRetornoAlfa, &IdVariableLocalRetornoOk}},
    {ciGetAtributosFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get atributos de fichero"), "mti_ficherosdirectorios",
     todo, giFicheros, diSinBloque, 2, {&FormulaSenda, &IdVariableLocalRetornoFecha, &IdVariableLocalRetornoHora, &IdVariableLocalRetornoSize}},
    {ciGetPermisosFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get permisos de fichero"), "mti_ficherosdirectorios",
     todo, giPendientes, diSinBloque, 2, {&FormulaSenda, &IdVariableLocalRetornoPropietario, &IdVariableLocalRetornoPermisosPropietario, &IdVariableLocalRetornoPermisosUsuario, &IdVariableLocalRetornoPermisosGrupo, &IdVariableLocalRetornoPermisosOtros}},
    {ciSetPermisosFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Set permisos de fichero"), "mti_ficherosdirectorios",
     todo, giPendientes, diSinBloque, 2, {&FormulaSenda, &FormulaPermisosPropietario, &FormulaPermisosUsuario, &FormulaPermisosGrupo, &FormulaPermisosOtros, &IdVariableLocalRetornoOk}},
    {ciGetAccesibilidadFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get accesibilidad de fichero"), "mti_ficherosdirectorios",
     todo, giPendientes, diSinBloque, 2, {&FormulaSenda, &IdVariableLocalRetornoLectura, &IdVariableLocalRetornoEscritura, &IdVariableLocalRetornoEjecucion}},
    {ciGetPropiedadesFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get propiedades de fichero"), "mti_ficherosdirectorios",
     todo, giPendientes, diSinBloque, 2, {&FormulaSenda, &IdVariableLocalRetornoDirectorio, &IdVariableLocalRetornoFichero, &IdVariableLocalRetornoEnlace, &IdVariableLocalRetornoOculto, &IdVariableLocalRetornoRaiz}},
    {ciRecorrerDirectorio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Recorrer directorio"), "mti_ficherosdirectorios",
     todo | repite, giDirectorios, diMismoOrigen, 4, {&FormulaSenda, &FormulaFiltro, &Recursivo, &IdVariableLocalRetornoSendaEnCurso, &IdVariableLocalRetornoDirectorio, &IdVariableLocalRetornoSoloLectura}},
    {ciVentanaSeleccionFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Ventana de selección de fichero"), "mti_ficherosdirectorios",
     todo | grafica | soloCliente, giDialogos, diSinBloque, 1, {&IdVariableLocalRetornoSenda, &IdVariableLocalRetornoOk, &FormulaFiltroArchivos, &FormulaSendaPorDefecto}},
    {ciVentanaSeleccionDirectorio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Ventana de selección de directorio"), "mti_ficherosdirectorios",
     todo | grafica | soloCliente, giDialogos, diSinBloque, 1, {&IdVariableLocalRetornoSenda, &IdVariableLocalRetornoOk, &FormulaSendaPorDefecto}},
    {ciGetFicheroURL, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get fichero de URL"), "mti_internet",
     todo, giInternet, diSinBloque, 2, {&FormulaURL, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciInternetConectar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Internet: Conectar"), "mti_internet",
     todo, giPendientes, diSinBloque, 1, {&IdVariableLocalRetornoModemOk}},
    {ciInternetDesconectar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Internet: Desconectar"), "mti_internet",
     todo, giPendientes, diSinBloque, 1, {&IdVariableLocalRetornoOk}},
    {ciInternetGetEstadoConexion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Internet: Get estado de la conexión"), "mti_internet",
     todo, giPendientes, diSinBloque, 4, {&IdVariableLocalRetornoOk, &IdVariableLocalRetornoLANOk, &IdVariableLocalRetornoModemOk, &IdVariableLocalRetornoProxyOk}},
    {ciCortarLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cortar lista"), "mti_listas",
     lista | cambiaLista, giListas, diSinBloque, 1, {&FormulaTamano, &FormulaPosicion}},
    {ciFiltrarLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Filtrar lista"), "mti_listas",
     lista | cambiaLista, giListas, diSinBloque, 1, {&FormulaCondicion, &FormulaPorcentajeRealizadoProceso}},
    {ciInvertirLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Invertir lista"), "mti_listas",
     lista | cambiaLista, giListas, diSinBloque, 0},
    {ciMultipartirLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Multipartir lista"), "mti_listas",
     lista, giListas, diListaDelOrigen, 1, {&IdCampo}},
    {ciOrdenarLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Ordenar lista"), "mti_listas",
     lista | cambiaLista, giListas, diSinBloque, 1, {&FormulaCampoResolucion, &FormulaCampoResolucion, &FormulaCampoResolucion, &FormulaCampoResolucion, &FormulaCampoResolucion, &FormulaCampoResolucion}},
    {ciQuitarFichaDeLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Quitar ficha de la lista"), "mti_listas",
     lista | cambiaLista, giListas, diSinBloque, 1, {&FormulaPosicion}},
    {ciRecorrerListaEliminandoFichas, QT_TRANSLATE_NOOP("ZCInstruInfo", "Recorrer lista eliminando fichas"), "mti_listas",
     lista | transacciona, giListas, diFichaDelOrigen, 0},
    {ciRecorrerListaEliminandoFichasSinDesactualizar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Recorrer lista eliminando fichas sin desactualizar"), "mti_listas",
     lista | transacciona, giListas, diFichaDelOrigen, 0},
    {ciRecorrerListaLecturaEscritura, QT_TRANSLATE_NOOP("ZCInstruInfo", "Recorrer lista lectura/escritura"), "mti_listas",
     lista | transacciona, giListas, diFichaDelOrigen, 0},
    {ciRecorrerListaSoloLectura, QT_TRANSLATE_NOOP("ZCInstruInfo", "Recorrer lista sólo lectura"), "mti_listas",
     lista, giListas, diFichaDelOrigen, 0},
    {ciImprimirInforme, QT_TRANSLATE_NOOP("ZCInstruInfo", "Imprimir informe"), "mti_informes",
     lista | soloCliente, giListas, diSinBloque, 1, {&IdInforme, &IdImpresoraLogica}},
    {ciEliminarFichaSeleccionada, QT_TRANSLATE_NOOP("ZCInstruInfo", "Eliminar ficha seleccionada"), "mti_listas",
     lista | transacciona, giFichasSeleccionadas, diFichaDelOrigen, 0},
    {ciEliminarFichaSeleccionadaSinDesactualizar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Eliminar ficha seleccionada sin desactualizar"), "mti_listas",
     lista | transacciona, giFichasSeleccionadas, diFichaDelOrigen, 0},
    {ciLeerFichaSeleccionada, QT_TRANSLATE_NOOP("ZCInstruInfo", "Leer ficha seleccionada"), "mti_listas",
     lista, giFichasSeleccionadas, diFichaDelOrigen, 0},
    {ciModificarFichaSeleccionada, QT_TRANSLATE_NOOP("ZCInstruInfo", "Modificar ficha seleccionada"), "mti_listas",
     lista | transacciona, giFichasSeleccionadas, diFichaDelOrigen, 0},
    {ciModificarFichaSeleccionadaFormulario, QT_TRANSLATE_NOOP("ZCInstruInfo", "Modificar ficha seleccionada con formulario"), "mti_listas",
     lista | transacciona | grafica | soloCliente, giFormularios, diSinBloque, 1, {&IdFormulario, &IdVariableLocalRetornoOk}},
    {ciSeleccionarFichaDeLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Seleccionar ficha de la lista"), "mti_listas",
     lista | grafica | soloCliente, giLocalizadores, diSinBloque, 1, {&IdRejilla, &IdVariableLocalRetornoOk}},
    {ciSeleccionarFichaPorPosicion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Seleccionar ficha por posición"), "mti_listas",
     lista, giFichasSeleccionadas, diSinBloque, 1, {&FormulaPosicion}},
    {ciBusqueda, QT_TRANSLATE_NOOP("ZCInstruInfo", "Búsqueda"), "mti_busquedas",
     todo | soloCliente, giBusquedas, diLista, 1, {&IdBusqueda}},
    {ciCargarLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cargar lista"), "mti_listas",
     todo, giBusquedas, diLista, 2, {&IdTabla, &IdIndice, &FormulaResolucion, &FormulaResolucion, &FormulaResolucion, &FormulaResolucion}},
    {ciCargarMaestros, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cargar maestros"), "mti_listas",
     lista, giBusquedas, diLista, 1, {&IdCampo}},
    {ciCargarHistorico, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cargar plurales"), "mti_listas",
     ficha | lista, giBusquedas, diLista, 1, {&IdHistorico}},
    {ciLocalizador, QT_TRANSLATE_NOOP("ZCInstruInfo", "Localizador"), "mti_busquedas",
     todo | grafica | soloCliente, giLocalizadores, diFicha, 1, {&IdLocalizador}},
    {ciDeshacerTransaccion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Deshacer transacción"), "mti_transacciones",
     todo, giTransacciones, diSinBloque, 0},
    {ciEjecutarProceso, QT_TRANSLATE_NOOP("ZCInstruInfo", "Ejecutar proceso"), "mti_procesos",
     todo, giEjecucion, diCalculado, 2, {&IdProceso, &ModoEjecucion, &IdVariableLocalRetornoOk, &IdVariableLocalRetorno, &IdCola}},
    {ciEsperar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Esperar"), "mti_procesos",
     todo, giControlesDeFlujo, diSinBloque, 1, {&FormulaTiempoEsperaEnMilisegundos}},
    {ciFinalizarProceso, QT_TRANSLATE_NOOP("ZCInstruInfo", "Finalizar proceso"), "mti_procesos",
     todo, giControlesDeFlujo, diSinBloque, 0},
    {ciFormularioSubproceso, QT_TRANSLATE_NOOP("ZCInstruInfo", "Formulario con subproceso"), "mti_procesos",
     ficha | lista | grafica, giPendientes, diMismoOrigen, 1, {&IdFormulario}},
    {ciPuntoAborto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Punto de aborto"), "mti_procesos",
     todo, giPendientes, diSinBloque, 0, {&FormulaMensaje}},
    {ciSetPorcentajeHecho, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cambiar porcentaje realizado del proceso"), "mti_procesos",
     todo, giTransacciones, diSinBloque, 1, {&FormulaPorcentajeRealizadoProceso}},
    {ciTitularTransaccion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Titular transacción"), "mti_transacciones",
     todo, giTransacciones, diSinBloque, 1, {&FormulaTexto}},
    {ciForzarTransaccion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Forzar transacción"), "mti_transacciones",
     todo, giTransacciones, diSinBloque, 0},
    {ciTCPEjecutarFuncionCliente, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Ejecutar funcion cliente"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 2, {&IdProtocoloTCP, &FormulaDominioIPServidor, &FormulasParametros, &IdVariableLocalRetornoOk}},
    {ciTCPEnviarBuffer, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Enviar buffer"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&FormulaDato, &FormulaNumeroBytes, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPEnviarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Enviar fichero"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 2, {&FormulaSenda, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPEnviarLinea, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Enviar línea"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 2, {&FormulaDato, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPIniciarServicio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Iniciar servicio"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 1, {&IdProtocoloTCP, &IdVariableLocalRetornoOk}},
    {ciTCPRecibirBuffer, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Recibir buffer"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&IdVariableLocalRetornoAlfa, &FormulaNumeroBytes, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPRecibirFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Recibir fichero"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 2, {&FormulaSenda, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPRecibirHasta, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Recibir hasta un carácter"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&IdVariableLocalRetornoAlfa, &FormulaCaracterMarca, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPRecibirLinea, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Recibir línea"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 2, {&IdVariableLocalRetornoAlfa, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPServicioEsIniciado, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: ¿Está iniciado el servicio?"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 2, {&IdProtocoloTCP, &IdVariableLocalRetornoOk, &IdVariableLocalArrayPuertos}},
    {ciTCPTerminarServicio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Terminar servicio"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 1, {&IdProtocoloTCP, &IdVariableLocalRetornoOk}},
    {ciUDPEnviarDatagrama, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo UDP: Enviar datagrama"), "mti_protocoloudp",
     todo, giPendientes, diSinBloque, 4, {&FormulaDominioIPServidor, &FormulaPuerto, &FormulaDato, &EsperarRespuesta, &IdVariableLocalRetornoAlfa}},
    {ciUDPIniciarServicio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo UDP: Iniciar servicio"), "mti_protocoloudp",
     todo, giPendientes, diSinBloque, 1, {&IdProtocoloUDP}},
    {ciUDPServicioEsIniciado, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo UDP: ¿Está iniciado el servicio?"), "mti_protocoloudp",
     todo, giPendientes, diSinBloque, 2, {&IdProtocoloUDP, &IdVariableLocalRetornoOk}},
    {ciUDPTerminarServicio, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo UDP: Terminar servicio"), "mti_protocoloudp",
     todo, giPendientes, diSinBloque, 1, {&IdProtocoloUDP}},
    {ciAddFichaSalida, QT_TRANSLATE_NOOP("ZCInstruInfo", "Añadir ficha a la salida"), "mti_procesos",
     ficha, giSalidaRetornos, diSinBloque, 0},
    {ciAddListaSalida, QT_TRANSLATE_NOOP("ZCInstruInfo", "Añadir lista a la salida"), "mti_procesos",
     lista, giSalidaRetornos, diSinBloque, 0},
    {ciSetDatoRetornoProceso, QT_TRANSLATE_NOOP("ZCInstruInfo", "Set dato de retorno del proceso"), "mti_procesos",
     todo, giSalidaRetornos, diSinBloque, 1, {&FormulaDato}},
    {ciSetRetornoProcesoNo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Set retorno proceso = NO"), "mti_procesos",
     todo, giSalidaRetornos, diSinBloque, 0},
    {ciSDZConectar, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Conectar"), "mti_sdz",
     todo, giSDZ, diMismoOrigen, 2, {&FormulaDominioIPServidor, &FormulaUsuario, &FormulaContrasena}},
    {ciSDZActualizarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Actualizar fichero en local"), "mti_sdz",
     todo, giPendientes, diSinBloque, 2, {&FormulaSendaZRLOrigen, &FormulaSendaDestino, &IdVariableLocalRetornoOk, &IdVariableLocalRetornoSiHaActualizado}},
    {ciSDZEliminarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Eliminar fichero"), "mti_sdz",
     todo, giSDZ, diSinBloque, 1, {&FormulaSendaZRL, &IdVariableLocalRetornoOk}},
    {ciSDZExportarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Exportar fichero"), "mti_sdz",
     todo, giSDZ, diSinBloque, 2, {&FormulaSendaOrigen, &FormulaSendaZRLDestino, &IdVariableLocalRetornoOk}},
    {ciSDZImportarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Importar fichero"), "mti_sdz",
     todo, giSDZ, diSinBloque, 2, {&FormulaSendaZRLOrigen, &FormulaSendaDestino, &IdVariableLocalRetornoOk}},
    {ciSDZRenombrarFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Renombrar fichero"), "mti_sdz",
     todo, giSDZ, diSinBloque, 2, {&FormulaSendaZRLOrigen, &FormulaSendaZRLDestino, &IdVariableLocalRetornoOk}},
    {ciSDZGetAtributosFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Get atributos de fichero"), "mti_sdz",
     todo, giSDZ, diSinBloque, 2, {&FormulaSendaZRL, &IdVariableLocalRetornoFecha, &IdVariableLocalRetornoHora, &IdVariableLocalRetornoSize, &IdVariableLocalRetornoDirectorio, &IdVariableLocalRetornoOk}},
    {ciReducirNivelPrivilegioUsuario, QT_TRANSLATE_NOOP("ZCInstruInfo", "Reducir nivel de privilegio del usuario"), "mti_sistema",
     todo, giPendientes, diSinBloque, 1, {&FormulaNivel}},
    {ciEjecutarComandoSistema, QT_TRANSLATE_NOOP("ZCInstruInfo", "Ejecutar comando del sistema"), "mti_sistema",
     todo, giComandos, diSinBloque, 1, {&FormulaComando, &IdVariableLocalRetornoNumerico}},
    {ciEjecutarDocumento, QT_TRANSLATE_NOOP("ZCInstruInfo", "Ejecutar documento"), "mti_sistema",
     todo | soloCliente, giComandos, diSinBloque, 1, {&FormulaSenda, &IdVariableLocalRetornoOk}},
    {ciEmitirSonido, QT_TRANSLATE_NOOP("ZCInstruInfo", "Emitir sonido"), "mti_sistema",
     todo | soloCliente | adorno, giComandos, diSinBloque, 0},
    {ciGetEstadoMemoria, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get estado de la memoria"), "mti_sistema",
     todo, giComandos, diSinBloque, 1, {&IdVariableLocalRetornoPorcentajeMemoriaOcupada, &IdVariableLocalRetornoBytesMemoriaTotal, &IdVariableLocalRetornoBytesMemoriaLibre}},
    {ciLanzarAplicacion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Lanzar aplicación"), "mti_sistema",
     todo, giComandos, diSinBloque, 2, {&ModoLanzarAplicacion, &FormulaComando, &FormulaParametros, &IdVariableLocalRetornoNumerico}},
    {ciReproducirSonido, QT_TRANSLATE_NOOP("ZCInstruInfo", "Reproducir sonido"), "mti_sistema",
     todo | adorno, giComandos, diSinBloque, 1, {&FormulaSenda}},
    {ciSetFechaHora, QT_TRANSLATE_NOOP("ZCInstruInfo", "Set fecha y hora del sistema"), "mti_sistema",
     todo, giPendientes, diSinBloque, 2, {&FormulaFecha, &FormulaHora}},
    {ciTuboFicha, QT_TRANSLATE_NOOP("ZCInstruInfo", "Tubo de ficha"), "mti_tubos",
     ficha | transacciona | soloCliente, giTubos, diFicha, 1, {&IdTuboFicha}},
    {ciTuboLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Tubo de lista"), "mti_tubos",
     lista | transacciona | soloCliente, giTubos, diLista, 1, {&IdTuboLista}},
    {ciTuboListaInducido, QT_TRANSLATE_NOOP("ZCInstruInfo", "Tubo de lista inducido"), "mti_tubos",
     lista | transacciona | soloCliente, giTubos, diLista, 1, {&IdTuboLista, &IdFichaCombo}},
    {ciJSCrearInterprete, QT_TRANSLATE_NOOP("ZCInstruInfo", "Script: Crear interprete (Obsoleto)"), "mti_script",
     todo, giScripts, diSinBloque, 1, {&IdInterprete}},
    {ciJSSetProperty, QT_TRANSLATE_NOOP("ZCInstruInfo", "Script: Set propiedad (Obsoleto)"), "mti_script",
     todo, giScripts, diSinBloque, 3, {&IdInterpreteCombo, &FormulaNombrePropiedad, &FormulaValorPropiedad}},
    {ciJSEvaluarInterprete, QT_TRANSLATE_NOOP("ZCInstruInfo", "Script: Evaluar interprete (Obsoleto)"), "mti_script",
     todo, giScripts, diSinBloque, 2, {&IdInterpreteCombo, &FormulaTextoScript, &IdVariableLocalRetornoScript, &IdVariableLocalRetornoOkScript, &IdVariableLocalRetornoErrorScript}},
    {ciInterfazShow, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Mostrar"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazHide, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Ocultar"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazEnable, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Habilitar"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazDisable, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Deshabilitar"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazSetFocus, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Establecer foco"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazSetPalette, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Establecer paleta"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 2, {&IdControlCompuestoFormulario, &NombrePaleta}},
    {ciInterfazSetFont, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Establecer fuente"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 2, {&IdControlCompuestoFormulario, &NombreFuente}},
    {ciInterfazClearFocus, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Quitar foco"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazIsEnabled, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Está habilitado?"), "mti_interfaz",
     todo | soloCliente, giControles, diSinBloque, 2, {&IdControlCompuestoFormulario, &IdVariableLocalRetornoOk}},
    {ciInterfazIsVisible, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Está visible?"), "mti_interfaz",
     todo | soloCliente, giControles, diSinBloque, 2, {&IdControlCompuestoFormulario, &IdVariableLocalRetornoOk}},
    {ciInterfazHasFocus, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Tiene foco?"), "mti_interfaz",
     todo | soloCliente, giControles, diSinBloque, 2, {&IdControlCompuestoFormulario, &IdVariableLocalRetornoOk}},
    {ciInterfazRecalculaPVC, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Recalcular"), "mti_interfaz",
     todo | soloCliente | adorno, giVistasDeDatos, diSinBloque, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazProcesarPVC, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Procesar"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diCalculado, 2, {&IdControlCompuestoFormulario, &FichasProcesar}},
    {ciInterfazAceptar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Aceptar"), "mti_interfaz",
     todo | soloCliente, giFormularios, diSinBloque, 0},
    {ciInterfazCancelar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Cancelar"), "mti_interfaz",
     todo | soloCliente, giFormularios, diSinBloque, 0},
    {ciInterfazActivateSubcontrol, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Activar subcontrol del contenedor de formularios"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 2, {&IdControlFormulario, &IdSubcontrolFormulario}},
    {ciInterfazIsActivatedSubcontrol, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Está activo el subcontrol del contenedor de formularios?"), "mti_interfaz",
     todo | soloCliente, giControles, diSinBloque, 3, {&IdControlFormulario, &IdSubcontrolFormulario, &IdVariableLocalRetornoOk}},
    {ciCrearManejadorObjeto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Crear manejador de objeto"), "mti_objetos",
     todo, giObjeto, diSinBloque, 2, {&IdObjeto, &IdObjetoDisparable}},
    {ciDispararObjeto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Disparar objeto"), "mti_objetos",
     todo | soloCliente, giObjeto, diCalculado, 2, {&IdObjetoCombo, &ModoEjecucion, &IdVariableLocalRetornoOk}},
    {ciGetVariableLocalObjeto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get variable local de objeto"), "mti_objetos",
     todo, giObjeto, diSinBloque, 3, {&IdObjetoCombo, &IdVariableLocalObjeto, &IdVariableLocalRetorno}},
    {ciSetVariableLocalObjeto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Set variable local de objeto"), "mti_objetos",
     todo, giObjeto, diSinBloque, 2, {&IdObjetoCombo, &IdVariableLocalObjeto, &FormulaDato}},
    {ciAddFichaObjeto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Añadir ficha al objeto"), "mti_objetos",
     ficha, giObjeto, diSinBloque, 0, {&IdObjetoCombo}},
    {ciAddListaObjeto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Añadir lista al objeto"), "mti_objetos",
     lista, giObjeto, diSinBloque, 0, {&IdObjetoCombo}},
    {ciCestaMensaje, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Enviar mensaje"), "mti_cestas",
     todo, giCestas, diSinBloque, 2, {&IdCestaCombo, &FormulaMensaje}},
    {ciSerialPortConfigurar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Puerto serie: Configurar dispositivo"), "mti_puertoserie",
     todo | soloCliente, giPuertoSerie, diSinBloque, 1, {&IdDispositivoSerie, &IdVariableLocalRetornoOk}},
    {ciSerialPortAbrir, QT_TRANSLATE_NOOP("ZCInstruInfo", "Puerto serie: Abrir"), "mti_puertoserie",
     todo, giPuertoSerie, diSinBloque, 1, {&IdDispositivoSerie, &IdVariableLocalRetornoOk, &Codificacion}},
    {ciSerialPortEnviar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Puerto serie: Enviar"), "mti_puertoserie",
     todo, giPuertoSerie, diSinBloque, 2, {&IdDispositivoSerie, &FormulaDato, &IdVariableLocalRetornoOk}},
    {ciSerialPortRecibir, QT_TRANSLATE_NOOP("ZCInstruInfo", "Puerto serie: Recibir"), "mti_puertoserie",
     todo, giPuertoSerie, diSinBloque, 2, {&IdDispositivoSerie, &IdVariableLocalRetornoAlfa, &IdVariableLocalRetornoOk}},
    {ciSerialPortCerrar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Puerto serie: Cerrar"), "mti_puertoserie",
     todo, giPuertoSerie, diSinBloque, 1, {&IdDispositivoSerie}},
    {ciInterfazSetStyleSheet, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Establecer hoja de estilo CSS"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 2, {&IdControlCompuestoFormulario, &TextoHojaEstiloCss}},
    {ciPregunta, QT_TRANSLATE_NOOP("ZCInstruInfo", "Pregunta"), "mti_mensaje",
     todo | grafica | soloCliente, giDialogos, diSinBloque, 2, {&FormulaMensaje, &IdVariableLocalRetornoOk, &FormulaTituloOpcional}},
    {ciInterfazPVCFormularioAlta, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Formulario de alta"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 1, {&IdControlCompuestoFormulario, &IdVariableLocalRetornoOk}},
    {ciInterfazPVCFormularioBaja, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Formulario de baja"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 1, {&IdControlCompuestoFormulario, &IdVariableLocalRetornoOk}},
    {ciInterfazPVCFormularioModificacion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Formulario de modificación"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 1, {&IdControlCompuestoFormulario, &IdVariableLocalRetornoOk}},
    {ciAddFichaToLista, QT_TRANSLATE_NOOP("ZCInstruInfo", "Añadir ficha a la lista"), "mti_listas",
     lista | cambiaLista, giListas, diSinBloque, 1, {&IdFichaCombo}},
    {ciInterfazPVCGetMultisel, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Obtener la multi-selección"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diCalculado, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazPVCClearMultisel, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Limpiar la multi-selección"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 1, {&IdControlCompuestoFormulario}},
    {ciInterfazPVCAddFichaMultisel, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Añadir ficha a la multi-selección"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 2, {&IdControlCompuestoFormulario, &IdFichaCombo}},
    {ciInterfazPVCRemoveFichaMultisel, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Quitar ficha de la multi-selección"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 2, {&IdControlCompuestoFormulario, &IdFichaCombo}},
    {ciTCPTerminarTodosLosServicios, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Terminar todos los servicios"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 0},
    {ciTCPEnviarByte, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Enviar byte"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 2, {&FormulaByte, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPRecibirByte, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Recibir byte"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 2, {&IdVariableLocalRetornoNumerico, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPEnviarUInt16, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Enviar entero de 16 bits"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&FormulaUInt16, &OrdenBytes, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPRecibirUInt16, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Recibir entero de 16 bits"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&IdVariableLocalRetornoNumerico, &OrdenBytes, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPEnviarUInt32, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Enviar entero de 32 bits"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&FormulaUInt32, &OrdenBytes, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPRecibirUInt32, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Recibir entero de 32 bits"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&IdVariableLocalRetornoNumerico, &OrdenBytes, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPEnviarUInt64, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Enviar entero de 64 bits"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&FormulaUInt64, &OrdenBytes, &FormulaTiempoEsperaEnSegundos}},
    {ciTCPRecibirUInt64, QT_TRANSLATE_NOOP("ZCInstruInfo", "Protocolo TCP: Recibir entero de 64 bits"), "mti_protocolotcp",
     todo, giProtocoloTCP, diSinBloque, 3, {&IdVariableLocalRetornoNumerico, &OrdenBytes, &FormulaTiempoEsperaEnSegundos}},
    {ciAplicacionSalir, QT_TRANSLATE_NOOP("ZCInstruInfo", "Salir de la aplicación"), "mti_sistema",
     todo | soloCliente, giComandos, diSinBloque, 1, {&FormulaReturnCodeApp}},
    {ciInterfazPVCEjecutarEventoSlot, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Ejecutar manejador de evento"), "mti_interfaz",
     todo | soloCliente, giEjecucion, diSinBloque, 1, {&IdEventoSlot, &IdVariableLocalRetornoOk}},
    {ciCestaAddListaCurso, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Añadir a la lista en curso"), "mti_cestas",
     lista | cambiaLista, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciCestaQuitarListaCurso, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Quitar de la lista en curso"), "mti_cestas",
     lista | cambiaLista, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciCestaCruzarListaCurso, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cesta: Cruzar la lista en curso"), "mti_cestas",
     lista | cambiaLista, giCestas, diSinBloque, 1, {&IdCestaCombo}},
    {ciInterfazActionRun, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Ejecutar acción"), "mti_interfaz",
     todo | soloCliente, giAcciones, diSinBloque, 1, {&IdAction}},
    {ciInterfazActionEnabled, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Habilitar acción"), "mti_interfaz",
     todo | soloCliente | adorno, giAcciones, diSinBloque, 1, {&IdAction}},
    {ciInterfazActionDisabled, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Deshabilitar acción"), "mti_interfaz",
     todo | soloCliente | adorno, giAcciones, diSinBloque, 1, {&IdAction}},
    {ciInterfazActionVisible, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Mostrar acción"), "mti_interfaz",
     todo | soloCliente | adorno, giAcciones, diSinBloque, 1, {&IdAction}},
    {ciInterfazActionInvisible, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Ocultar acción"), "mti_interfaz",
     todo | soloCliente | adorno, giAcciones, diSinBloque, 1, {&IdAction}},
    {ciInterfazActionIsEnabled, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Está habilitada la acción?"), "mti_interfaz",
     todo | soloCliente, giAcciones, diSinBloque, 2, {&IdAction, &IdVariableLocalRetornoOk}},
    {ciInterfazActionIsVisible, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Está visible la acción?"), "mti_interfaz",
     todo | soloCliente, giAcciones, diSinBloque, 2, {&IdAction, &IdVariableLocalRetornoOk}},
    {ciInterfazCambiarVistaAlternador, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Cambiar la vista del alternador"), "mti_interfaz",
     todo | soloCliente | adorno, giVistasDeDatos, diSinBloque, 2, {&IdControlCompuestoFormulario, &IdObjetoDisparable}},
    {ciInterfazSetEnabledSubcontrol, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Habilitar el subcontrol del contenedor de formularios"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 3, {&IdControlFormulario, &IdSubcontrolFormulario, &FormulaCondicion}},
    {ciInterfazIsEnabledSubcontrol, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Está habilitado el subcontrol del contenedor de formularios?"), "mti_interfaz",
     todo | soloCliente, giControles, diSinBloque, 3, {&IdControlFormulario, &IdSubcontrolFormulario, &IdVariableLocalRetornoOk}},
    {ciInterfazDoAltaModificacion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Guardar la ficha en alta o modificación"), "mti_interfaz",
     todo | soloCliente, giFormularios, diSinBloque, 0},
    {ciInterfazPVCGetFichaEdicion, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Obtener la ficha en edición de la rejilla"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diCalculado, 1, {&IdControlCompuestoFormulario}},
    {ciExportarInformeAFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Exportar informe a fichero"), "mti_informes",
     lista | soloCliente, giListas, diSinBloque, 2, {&IdInforme, &FormulaSendaDestino}},
    {ciSDZRecorrerCarpetas, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Recorrer carpetas del servidor"), "mti_sdz",
     todo | repite, giSDZ, diMismoOrigen, 2, {&TipoCarpetas, &IdVariableLocalRetornoCarpetaEnCurso}},
    {ciSDZRecorrerDirectorio, QT_TRANSLATE_NOOP("ZCInstruInfo", "SDZ: Recorrer directorio del servidor"), "mti_sdz",
     todo | repite, giSDZ, diMismoOrigen, 2, {&FormulaSendaZRL, &IdVariableLocalRetornoSendaEnCurso, &IdVariableLocalRetornoDirectorio, &IdVariableLocalRetornoSoloLectura}},
    {ciInterfazMainWindowDockIsVisible, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Es visible el dock?"), "mti_interfaz",
     todo | soloCliente, giVentanaPrincipal, diSinBloque, 2, {&IdDock, &IdVariableLocalRetornoOk}},
    {ciInterfazMainWindowDockShow, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Mostrar el dock"), "mti_interfaz",
     todo | soloCliente | adorno, giVentanaPrincipal, diSinBloque, 1, {&IdDock}},
    {ciInterfazMainWindowDockHide, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Ocultar el dock"), "mti_interfaz",
     todo | soloCliente | adorno, giVentanaPrincipal, diSinBloque, 1, {&IdDock}},
    {ciInterfazMainWindowDockIsFloating, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: ¿Está el dock flotando?"), "mti_interfaz",
     todo | soloCliente, giVentanaPrincipal, diSinBloque, 2, {&IdDock, &IdVariableLocalRetornoOk}},
    {ciInterfazMainWindowDockSetFloating, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Set dock flotante"), "mti_interfaz",
     todo | soloCliente | adorno, giVentanaPrincipal, diSinBloque, 2, {&IdDock, &FormulaCondicion}},
    {ciInterfazMainWindowDockSetFeatures, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Set dock features"), "mti_interfaz",
     todo | soloCliente | adorno, giVentanaPrincipal, diSinBloque, 2, {&IdDock, &DockFeatures}},
    {ciInterfazSetStyleSheet_ToFileScript, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Establecer hoja de estilo CSS (filescript)"), "mti_interfaz",
     todo | soloCliente | adorno, giControles, diSinBloque, 2, {&IdControlCompuestoFormulario, &PathFileScript}},
    {ciJSEvaluarInterprete_FileScript, QT_TRANSLATE_NOOP("ZCInstruInfo", "Script: Evaluar interprete (filescript) (Obsoleto)"), "mti_script",
     todo, giScripts, diSinBloque, 2, {&IdInterpreteCombo, &PathFileScript, &IdVariableLocalRetornoScript, &IdVariableLocalRetornoOkScript, &IdVariableLocalRetornoErrorScript}},
    {ciGetVariableLocalObjeto_ItemArray, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get ítem de variable local array de objeto"), "mti_objetos",
     todo, giObjeto, diSinBloque, 4, {&IdObjetoCombo, &IdVariableLocalObjeto, &FormulaPosicion, &IdVariableLocalRetorno}},
    {ciSetVariableLocalObjeto_ItemArray, QT_TRANSLATE_NOOP("ZCInstruInfo", "Set ítem de variable local array de objeto"), "mti_objetos",
     todo, giObjeto, diSinBloque, 3, {&IdObjetoCombo, &IdVariableLocalObjeto, &FormulaPosicion, &FormulaDato}},
    {ciInterfazGetVariableLocal, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Get variable local de vista de datos"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 3, {&IdControlCompuestoFormulario, &IdVariableLocalObjeto, &IdVariableLocalRetorno}},
    {ciInterfazSetVariableLocal, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Set variable local de vista de datos"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 3, {&IdControlCompuestoFormulario, &IdVariableLocalObjeto, &FormulaDato}},
    {ciInterfazGetVariableLocal_ItemArray, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Get ítem de variable local array de vista de datos"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 4, {&IdControlCompuestoFormulario, &IdVariableLocalObjeto, &FormulaPosicion, &IdVariableLocalRetorno}},
    {ciInterfazSetVariableLocal_ItemArray, QT_TRANSLATE_NOOP("ZCInstruInfo", "Interfaz: Set ítem de variable local array de vista de datos"), "mti_interfaz",
     todo | soloCliente, giVistasDeDatos, diSinBloque, 4, {&IdControlCompuestoFormulario, &IdVariableLocalObjeto, &FormulaPosicion, &FormulaDato}},
    {ciModificarCampoOnly, QT_TRANSLATE_NOOP("ZCInstruInfo", "Modificar campo solamente"), "mti_fichacampos",
     ficha | cambiaFicha, giCampos, diSinBloque, 2, {&IdCampo, &FormulaDato}},
    {ciCalculaCamposDependientes, QT_TRANSLATE_NOOP("ZCInstruInfo", "Calcular campos dependientes"), "mti_fichacampos",
     ficha, giCampos, diSinBloque, 0},
    {ciInformeExternoEditar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Informe personalizable: Editar informe"), "mti_informes",
     todo | soloCliente, giComandos, diSinBloque, 1, {&FormulaSenda}},
    {ciInformeExternoImprimir, QT_TRANSLATE_NOOP("ZCInstruInfo", "Informe personalizable: Imprimir informe"), "mti_informes",
     lista | soloCliente, giListas, diSinBloque, 3, {&TipoOrigenDefinicionInfExt, &FormulaDefinicionInfExt, &ImpresoraPorDefecto, &IdImpresoraLogica, &FormulaParametrosInfExt}},
    {ciInformeExternoExportarAFichero, QT_TRANSLATE_NOOP("ZCInstruInfo", "Informe personalizable: Exportar a fichero"), "mti_informes",
     lista | soloCliente, giListas, diSinBloque, 4, {&TipoOrigenDefinicionInfExt, &FormulaDefinicionInfExt, &TipoFicheroExportarInfExt, &FormulaSendaDestino, &FormulaParametrosInfExt}},
    {ciInformeExternoPrevisualizar, QT_TRANSLATE_NOOP("ZCInstruInfo", "Informe personalizable: Previsualizar informe"), "mti_informes",
     lista | soloCliente, giListas, diSinBloque, 2, {&TipoOrigenDefinicionInfExt, &FormulaDefinicionInfExt, &FormulaParametrosInfExt}},
    {ciInformeExternoExportarAFicheroTexto, QT_TRANSLATE_NOOP("ZCInstruInfo", "Informe personalizable: Exportar a fichero de texto"), "mti_informes",
     lista | soloCliente, giListas, diSinBloque, 5, {&TipoOrigenDefinicionInfExt, &FormulaDefinicionInfExt, &TipoOrigenDefinicionTextoInfExt, &FormulaDefinicionTextoInfExt, &FormulaSendaDestino, &FormulaParametrosInfExt}},
    {ciCargarListaIndiceComplejo, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cargar lista de índice complejo"), "mti_listas",
     todo, giBusquedas, diLista, 1, {&IdIndiceComplejo, &FormulaResolucion, &FormulaResolucion, &FormulaResolucion, &FormulaResolucion, &FormulaResolucion}},
    {ciMensajeToDebugOutput, QT_TRANSLATE_NOOP("ZCInstruInfo", "Debug Mensaje"), "mti_mensaje",
     todo, giDebug, diSinBloque, 1, {&FormulaMensaje}},
    {ciDebugAssert, QT_TRANSLATE_NOOP("ZCInstruInfo", "Debug Assert"), "mti_if",
     todo, giDebug, diSinBloque, 1, {&FormulaCondicion}},
    {ciGetInfoPantalla, QT_TRANSLATE_NOOP("ZCInstruInfo", "Get información de la pantalla"), "mti_sistema",
     todo, giComandos, diSinBloque, 1, {&IdVariableLocalRetornoRatio, &IdVariableLocalRetornoDimensionX, &IdVariableLocalRetornoDimensionY}},
    {ciCambioPassword, QT_TRANSLATE_NOOP("ZCInstruInfo", "Cambio de contraseña"), "mti_mensaje",
     todo | grafica | soloCliente, giDialogos, diSinBloque, 2, {&FormulaExpresionRegular, &IdVariableLocalRetornoValidacion, &IdVariableLocalRetornoPassword, &IdVariableLocalRetornoOk}},
};
// clang-format on

constexpr bool EsTablaCorrecta()
{
    for (int i = 0; i < ciNumeroDeComandos; ++i) {
        if (comandos[i].comando != i || comandos[i].minimo > comandos[i].NumeroParametros())
            return false;
    }
    return std::size(comandos) == ciNumeroDeComandos;
}
static_assert(EsTablaCorrecta(), "a command stands at its number, and needs no more parameters than it has");

struct GrupoInstrucciones
{
    const char* nombre;
    /// In the order in which they are shown; giRaiz ends the list.
    EINGruposInstrucciones subgrupos[11] = {};
};

// clang-format off
constexpr GrupoInstrucciones gruposInstrucciones[] = {
    {"", {giBaseDeDatos, giComunicacion, giInterfaz, giBasicos, giSistema}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Base de datos"), {giAPI, giBasesDeDatosExternas, giBusquedas, giCestas, giFichas, giCampos, giListas, giFichasSeleccionadas, giTablas, giTubos}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "API"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Bases de datos externas"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Búsquedas"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Cestas"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Fichas"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Campos"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Listas"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Fichas seleccionadas"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Tablas"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Tubos"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Comunicación"), {giInternet, giProtocoloTCP, giPuertoSerie, giSDZ}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Internet"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Protocolo TCP"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Puerto serie"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "SDZ"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Interfaz"), {giAcciones, giFormularios, giObjeto, giVistasDeDatos, giControles, giDialogos, giLocalizadores, giVentanaPrincipal}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Acciones"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Formularios"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Objeto"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Vistas de datos"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Controles"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Procesos"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Diálogos"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Localizadores"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Básicos"), {giControlesDeFlujo, giSalidaRetornos, giScripts, giTransacciones, giVariables, giEjecucion, giDebug}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Controles de flujo"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Salida/Retornos"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Scripts"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Transacciones"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Variables"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Ejecución"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Sistema"), {giConfiguracion, giFicheros, giDirectorios, giComandos}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Configuración"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Ficheros"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Directorios"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Comandos"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Pendientes"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Ventana principal"), {}},
    {QT_TRANSLATE_NOOP("MapGruposInstrucciones", "Debug"), {}},
};
// clang-format on
static_assert(std::size(gruposInstrucciones) == giNumeroDeGrupos);

const Comando* BuscaInstruccion(EMIComandoInstruccion comando)
{
    return unsigned(comando) < std::size(comandos) ? &comandos[comando] : nullptr;
}

const Parametro* BuscaInstruccion(EMIComandoInstruccion comando, int n)
{
    const Comando* c = BuscaInstruccion(comando);
    return c && n >= 1 && n <= 6 ? c->parametros[n - 1] : nullptr;
}

bool Tiene(EMIComandoInstruccion comando, Estilo estilo)
{
    const Comando* c = BuscaInstruccion(comando);
    return c && c->estilo & estilo;
}

QString TraduceInstruccion(const char* texto) { return QCoreApplication::translate("ZCInstruInfo", texto); }

} // namespace

QString GetDescripcionComandoInstruccion(EMIComandoInstruccion comando)
{
    const Comando* c = BuscaInstruccion(comando);
    return c ? TraduceInstruccion(c->descripcion) : QString();
}

void GetMimeSourceIcosComandoInstruccion(EMIComandoInstruccion comando, QString& ruta)
{
    const Comando* c = BuscaInstruccion(comando);
    ruta = c ? QStringLiteral(":/Resources/%1.png").arg(QLatin1String(c->icono)) : QString();
}

int GetNumeroParametrosComandoInstruccion(EMIComandoInstruccion comando)
{
    const Comando* c = BuscaInstruccion(comando);
    return c ? c->NumeroParametros() : 0;
}

int GetNumeroMinimoParametrosComandoInstruccion(EMIComandoInstruccion comando)
{
    const Comando* c = BuscaInstruccion(comando);
    return c ? c->minimo : 0;
}

bool AceptaOrigenComandoInstruccion(EMIComandoInstruccion comando, EMIOrigenDeDatos origen)
{
    switch (origen) {
    case odNinguno: return Tiene(comando, sinOrigen);
    case odFicha: return Tiene(comando, ficha);
    case odLista: return Tiene(comando, lista);
    }
    return false;
}

bool AceptaOrigenNingunoInstruccion(EMIComandoInstruccion comando) { return Tiene(comando, sinOrigen); }
bool AceptaOrigenFichaInstruccion(EMIComandoInstruccion comando) { return Tiene(comando, ficha); }
bool AceptaOrigenListaInstruccion(EMIComandoInstruccion comando) { return Tiene(comando, lista); }
bool TransaccionaInstruccion(EMIComandoInstruccion comando) { return Tiene(comando, transacciona); }
bool EsInstruccionGUI(EMIComandoInstruccion comando) { return Tiene(comando, grafica); }
bool EsSoloDeClientes(EMIComandoInstruccion comando) { return Tiene(comando, soloCliente); }
bool EsAdornoInstruccion(EMIComandoInstruccion comando) { return Tiene(comando, adorno); }
bool CambiaLoDeSuLugar(EMIComandoInstruccion comando, EMIOrigenDeDatos que)
{
    return Tiene(comando, que == odFicha ? cambiaFicha : cambiaLista);
}
bool EsCondicionInstruccion(EMIComandoInstruccion comando) { return Tiene(comando, condicion); }
bool RepiteSuBloqueInstruccion(EMIComandoInstruccion comando) { return Tiene(comando, repite); }
bool HayDestinoInstruccion(EMIComandoInstruccion comando) { return GetDestinoInstruccion(comando) != diSinBloque; }

EMIDestinoInstruccion GetDestinoInstruccion(EMIComandoInstruccion comando)
{
    const Comando* c = BuscaInstruccion(comando);
    return c ? c->destino : diSinBloque;
}

QString GetDescripcionParamInstruccion(EMIComandoInstruccion comando, int n)
{
    const Parametro* p = BuscaInstruccion(comando, n);
    return p ? TraduceInstruccion(p->descripcion) : QString();
}

bool PuedeFaltarParamInstruccion(EMIComandoInstruccion comando, int n)
{
    const Parametro* p = BuscaInstruccion(comando, n);
    return !p || p->puedeFaltar || n > GetNumeroMinimoParametrosComandoInstruccion(comando);
}

EMITipoDeDato GetTipoDeDatoParamInstruccion(EMIComandoInstruccion comando, int n)
{
    const Parametro* p = BuscaInstruccion(comando, n);
    return p ? p->tipo : tdNinguno;
}

EMITipoMapObjeto GetTipoMapObjetoParamInstruccion(EMIComandoInstruccion comando, int n)
{
    const Parametro* p = BuscaInstruccion(comando, n);
    return p ? p->kind : moNinguno;
}

EMITipoEditor GetTipoEditorParamInstruccion(EMIComandoInstruccion comando, int n)
{
    const Parametro* p = BuscaInstruccion(comando, n);
    return p ? p->editor : teNormal;
}

bool DeclaraVariableLocalParamInstruccion(EMIComandoInstruccion comando, int n)
{
    const Parametro* p = BuscaInstruccion(comando, n);
    return p && p->declaraVariable;
}

bool DeclaraVariableLocalInstruccion(EMIComandoInstruccion comando)
{
    for (int n = 1; n <= 6; ++n) {
        if (DeclaraVariableLocalParamInstruccion(comando, n))
            return true;
    }
    return false;
}

EMITipoVariable GetTipoVariableParamInstruccion(EMIComandoInstruccion comando, int n)
{
    const Parametro* p = BuscaInstruccion(comando, n);
    return EMITipoVariable(p ? p->tipoVariable : -1);
}

bool DeclaraArrayParamInstruccion(EMIComandoInstruccion comando, int n)
{
    const Parametro* p = BuscaInstruccion(comando, n);
    return p == &IdVariableLocalArray || p == &IdVariableLocalArrayPuertos;
}

bool EsContrasenaParamInstruccion(EMIComandoInstruccion comando, int n)
{
    return BuscaInstruccion(comando, n) == &FormulaContrasena;
}

QString GetDescripcionGrupoInstrucciones(EINGruposInstrucciones grupo)
{
    if (unsigned(grupo) >= std::size(gruposInstrucciones))
        return {};
    return QCoreApplication::translate("MapGruposInstrucciones", gruposInstrucciones[grupo].nombre);
}

EINGruposInstrucciones GetGrupoInstrucciones(EMIComandoInstruccion comando)
{
    const Comando* c = BuscaInstruccion(comando);
    return c ? c->grupo : giRaiz;
}

void GetInstruccionesDelGrupo(EINGruposInstrucciones grupo, QList<EMIComandoInstruccion>& instrucciones)
{
    instrucciones.clear();
    for (const Comando& c : comandos) {
        if (c.grupo == grupo)
            instrucciones.append(c.comando);
    }
}

void GetSubgruposDelGrupoInstruccion(EINGruposInstrucciones grupo, QList<int>& subgrupos)
{
    subgrupos.clear();
    if (unsigned(grupo) >= std::size(gruposInstrucciones))
        return;
    for (EINGruposInstrucciones g : gruposInstrucciones[grupo].subgrupos) {
        if (g != giRaiz)
            subgrupos.append(g);
    }
}
