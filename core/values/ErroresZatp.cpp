/*
 * Turns a protocol error code into the short name it goes by, translated. The code itself is the
 * index into one constant table, so there is no search, and the order of the table has to follow
 * the enum ErrorZatp number by number. GetDescripcionErrorZatp checks the range before it indexes
 * and falls back to "Desconocido". The names are only marked for translation in the table; the
 * translating is done at the call, with the same context.
 */
#include "core/values/ErroresZatp.h"

#include <QCoreApplication>

#include <iterator>

// The place of a row is its code, so a row put in, taken out or moved in the middle shifts the
// names of all codes after it, and the compiler says nothing. A new code goes at the end, here and
// in the enum. Row 41 has no constant in the enum, which jumps from 40 to 42, but it must stay:
// without it, 42 would read "errorNavegadorDiferenteVersion". QT_TRANSLATE_NOOP leaves the plain
// text in the array, so nothing here needs a running application or a loaded translator.
static const char* const _aszDescErroresZatp[] = {
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "OK"),                                      // 0
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorSocket"),                             // 1
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCierreComando"),                      // 2
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorComando"),                            // 3
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorComandoDesconocido"),                 // 4
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorUsuarioPassword"),                    // 5
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorSitioDesconocido"),                   // 6
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCajaDesconocida"),                    // 7
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorYaExiste"),                           // 8
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorNoExiste"),                           // 9
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorTestigoEnganche"),                    // 10
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorNoAutorizado"),                       // 11
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorOperacion"),                          // 12
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCajaBloqueada"),                      // 13
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCajaSinBloquear"),                    // 14
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorInstanciaDesconocida"),               // 15
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorTablaDesconocida"),                   // 16
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorIndiceDesconocido"),                  // 17
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCampoDesconocido"),                   // 18
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorTransaccionDesconocida"),             // 19
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFichaOcupada"),                       // 20
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFichaTieneHistoricos"),               // 21
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFichaInexistente"),                   // 22
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFichaColisionCampo"),                 // 23
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorDiscoLectura"),                       // 24
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorDiscoEscritura"),                     // 25
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFichaDirNula"),                       // 26
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorInstanciaConEnganches"),              // 27
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorInstanciaBloqueada"),                 // 28
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorUsuarioConEnganches"),                // 29
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorTransaccionDeshechaPorFichaOcupada"), // 30
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorConexionConServer"),                  // 31
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCodigoYaExiste"),                     // 32
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCodigoNoValido"),                     // 33
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorKeyYaExiste"),                        // 34
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFichaLibre"),                         // 35
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFichaRechazadoPorTrigger"),           // 36
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorDesconocido"),                        // 37
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorHayCajasConInstancias"),              // 38
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorProceso"),                            // 39
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorNoCoincideOrigen"),                   // 40
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Desconocido"),                             // 41
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorNavegadorAnticuado"),                 // 42
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorNavegadorDiferenteVersion"),          // 43
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorInstanciaUsadaPorOtrasInstancias"),   // 44
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorEngancheConTareasEnCurso"),           // 45
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorUsuarioBloqueado"),                   // 46
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCrearSolucion"),                      // 47
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCarpetaConDatosDeInstancias"),        // 48
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFichaSinModificaciones"),             // 49
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorFicheroConDatosDeInstancias"),        // 50
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorTransaccionDeshechaPorOrdenExpresa"), // 51
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorTransaccionFinalizada"),              // 52
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorInstanciaConTareasEjecutandose"),     // 53
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorBloquearTablas"),                     // 54
    QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "errorCopiarInstancia"),                    // 55
};

// Takes an int and not the enum's type, so that a number from outside the protocol can be passed
// as it came. The result is a new string in the language installed at the time of the call; when
// no translation is found, translate gives back the source text.
QString GetDescripcionErrorZatp(int error)
{
    // Both ends are tested before the array is touched: 0 and 55 are the first and last codes with
    // a row, while -1 and 56 count as unknown. The limit comes from the size of the table, so a
    // row added at the end is accepted without a change here.
    const bool conocido = error >= 0 && error < int(std::size(_aszDescErroresZatp));
    // The context has to be the one written in the table, or the lookup finds no translation. The
    // fallback is the same text as row 41, whose mark is what puts it among the texts to
    // translate; code 41 and an unknown code therefore read alike.
    return QCoreApplication::translate("ZCZatpBlockingSocket", conocido ? _aszDescErroresZatp[error] : "Desconocido");
}
