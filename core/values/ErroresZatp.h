#pragma once

#include <QString>

/// The error codes of the protocol.
namespace ErrorZatp {
enum : unsigned short {
    OK = 0,
    errorSocket,
    errorCierreComando,
    errorComando,
    errorComandoDesconocido,
    errorUsuarioPassword,
    errorSitioDesconocido = 6,
    errorCajaDesconocida,
    errorYaExiste,
    errorNoExiste,
    errorTestigoEnganche,
    errorNoAutorizado = 11,
    errorOperacion,
    errorCajaBloqueada,
    errorCajaSinBloquear,
    errorInstanciaDesconocida,
    errorTablaDesconocida = 16,
    errorIndiceDesconocido,
    errorCampoDesconocido,
    errorTransaccionDesconocida,
    errorFichaOcupada = 20,
    errorFichaTieneHistoricos,
    errorFichaInexistente,
    errorFichaColisionCampo,
    errorDiscoLectura = 24,
    errorDiscoEscritura,
    errorFichaDirNula,
    errorInstanciaConEnganches,
    errorInstanciaBloqueada = 28,
    errorUsuarioConEnganches,
    errorTransaccionDeshechaPorFichaOcupada,
    errorConexionConServer = 31,
    errorCodigoYaExiste,
    errorCodigoNoValido,
    errorKeyYaExiste,
    errorFichaLibre,
    errorFichaRechazadoPorTrigger = 36,
    errorDesconocido,
    errorHayCajasConInstancias,
    errorProceso,
    errorNoCoincideOrigen = 40,
    errorNavegadorAnticuado = 42,
    errorNavegadorDiferenteVersion,
    errorInstanciaUsadaPorOtrasInstancias = 44,
    errorEngancheConTareasEnCurso,
    errorUsuarioBloqueado,
    errorCrearSolucion = 47,
    errorCarpetaConDatosDeInstancias,
    errorFichaSinModificaciones,
    errorFicheroConDatosDeInstancias = 50,
    errorTransaccionDeshechaPorOrdenExpresa,
    errorTransaccionFinalizada,
    errorInstanciaConTareasEjecutandose = 53,
    errorBloquearTablas,
    errorCopiarInstancia
};
}

/// Whether there was no link or no session, so that the server has not refused anything.
constexpr bool EsFaltaDeEnlace(int error)
{
    using namespace ErrorZatp;
    return error == errorSocket || error == errorCierreComando || error == errorTestigoEnganche ||
           error == errorConexionConServer;
}

/// What an error code of the protocol means, translated; "Desconocido" for a code that it does not have.
QString GetDescripcionErrorZatp(int error);
