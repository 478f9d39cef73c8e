/*
 * Turns error codes into sentences for the user. FalloDe builds a Fallo from a code and adds what
 * is known about this one case: a way to name the busy record, or the words of the rule or process
 * that failed. GetFraseRechazo picks the most exact text such a Fallo can give, and falls back to
 * GetFraseErrorZatp, which searches a constant table by code. GetFraseEntrada does the same for a
 * failed login, where one code needs another explanation. The function that finds the busy record
 * is plugged in through PonFichaOcupada and is shared state.
 */
#include "core/values/FraseErrorZatp.h"

#include "core/values/ErroresZatp.h"
#include "core/values/MotivoDeRegla.h"

#include <QCoreApplication>

#include <algorithm>
#include <iterator>

// Rows are found by their code and not by their place, so their order is free and several codes
// may carry the same sentence, as the three for an unknown table, index and field do. Codes 0 and
// 41 have no row and get the sentence of errorDesconocido. That row must stay, since the search
// for a code without a row of its own ends there. The texts are only marked here, under the
// context "ErroresZatp", and are translated when they are asked for.
static const struct
{
    unsigned short error;
    const char* texto;
} frasesErroresZatp[] = {
    {ErrorZatp::errorSocket,
     QT_TRANSLATE_NOOP("ErroresZatp", "Se ha perdido la conexión con el servidor. Inténtelo otra vez.")},
    {ErrorZatp::errorCierreComando, QT_TRANSLATE_NOOP("ErroresZatp", "Se ha cancelado.")},
    {ErrorZatp::errorComando,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no entiende lo que se le pide: quizá es de otra versión.")},
    {ErrorZatp::errorComandoDesconocido,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no entiende lo que se le pide: quizá es de otra versión.")},
    {ErrorZatp::errorUsuarioPassword, QT_TRANSLATE_NOOP("ErroresZatp", "El usuario o la contraseña no son correctos.")},
    {ErrorZatp::errorSitioDesconocido,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no tiene esa solución, o no hay permiso para verla.")},
    {ErrorZatp::errorCajaDesconocida,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no tiene ese proyecto, o no hay permiso para verlo.")},
    {ErrorZatp::errorYaExiste, QT_TRANSLATE_NOOP("ErroresZatp", "Ya hay otro con ese nombre.")},
    {ErrorZatp::errorNoExiste, QT_TRANSLATE_NOOP("ErroresZatp", "El servidor ya no lo tiene.")},
    {ErrorZatp::errorTestigoEnganche,
     QT_TRANSLATE_NOOP("ErroresZatp", "La sesión con el servidor ha terminado. Entre otra vez.")},
    {ErrorZatp::errorNoAutorizado,
     QT_TRANSLATE_NOOP("ErroresZatp", "No tiene permiso. El administrador puede dárselo.")},
    {ErrorZatp::errorOperacion, QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no lo ha aceptado.")},
    {ErrorZatp::errorCajaBloqueada, QT_TRANSLATE_NOOP("ErroresZatp", "Lo está modificando otra persona.")},
    {ErrorZatp::errorCajaSinBloquear, QT_TRANSLATE_NOOP("ErroresZatp", "Ya no lo está editando usted.")},
    {ErrorZatp::errorInstanciaDesconocida,
     QT_TRANSLATE_NOOP("ErroresZatp", "La aplicación ya no está instalada en el servidor.")},
    {ErrorZatp::errorTablaDesconocida,
     QT_TRANSLATE_NOOP("ErroresZatp",
                       "El servidor tiene otra versión de la aplicación. Cierre el programa y entre otra vez.")},
    {ErrorZatp::errorIndiceDesconocido,
     QT_TRANSLATE_NOOP("ErroresZatp",
                       "El servidor tiene otra versión de la aplicación. Cierre el programa y entre otra vez.")},
    {ErrorZatp::errorCampoDesconocido,
     QT_TRANSLATE_NOOP("ErroresZatp",
                       "El servidor tiene otra versión de la aplicación. Cierre el programa y entre otra vez.")},
    {ErrorZatp::errorTransaccionDesconocida,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor ha deshecho lo que estaba a medias. Compruebe qué se ha guardado.")},
    {ErrorZatp::errorFichaOcupada,
     QT_TRANSLATE_NOOP("ErroresZatp", "Otro usuario está modificando la ficha. Pruebe otra vez dentro de un momento.")},
    {ErrorZatp::errorFichaTieneHistoricos, QT_TRANSLATE_NOOP("ErroresZatp", "Hay otras fichas que dependen de ella.")},
    {ErrorZatp::errorFichaInexistente,
     QT_TRANSLATE_NOOP("ErroresZatp", "La ficha ya no existe: alguien la ha eliminado.")},
    {ErrorZatp::errorFichaColisionCampo,
     QT_TRANSLATE_NOOP("ErroresZatp", "Otro usuario, o usted en otra ventana, ha cambiado la ficha mientras tanto.")},
    {ErrorZatp::errorDiscoLectura,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no puede leer sus datos. Avise al administrador.")},
    {ErrorZatp::errorDiscoEscritura,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no puede guardar: quizá su disco está lleno, o su base de datos no "
                                      "contesta. Avise al administrador.")},
    {ErrorZatp::errorFichaDirNula, QT_TRANSLATE_NOOP("ErroresZatp", "La ficha ya no existe: alguien la ha eliminado.")},
    {ErrorZatp::errorInstanciaConEnganches,
     QT_TRANSLATE_NOOP("ErroresZatp", "Hay alguien trabajando con la aplicación.")},
    {ErrorZatp::errorInstanciaBloqueada,
     QT_TRANSLATE_NOOP("ErroresZatp",
                       "La aplicación está detenida mientras el administrador trabaja en ella. Inténtelo más tarde.")},
    {ErrorZatp::errorUsuarioConEnganches, QT_TRANSLATE_NOOP("ErroresZatp", "Ese usuario está trabajando.")},
    {ErrorZatp::errorTransaccionDeshechaPorFichaOcupada,
     QT_TRANSLATE_NOOP("ErroresZatp", "Otro usuario está modificando la ficha. Pruebe otra vez dentro de un momento.")},
    {ErrorZatp::errorConexionConServer,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no contesta. Compruebe la dirección y que esté en marcha.")},
    {ErrorZatp::errorCodigoYaExiste, QT_TRANSLATE_NOOP("ErroresZatp", "Ya hay otra ficha con ese código.")},
    {ErrorZatp::errorCodigoNoValido, QT_TRANSLATE_NOOP("ErroresZatp", "El código no es válido.")},
    {ErrorZatp::errorKeyYaExiste,
     QT_TRANSLATE_NOOP("ErroresZatp", "Ya hay otra ficha con los mismos datos, y no se pueden repetir.")},
    {ErrorZatp::errorFichaLibre,
     QT_TRANSLATE_NOOP("ErroresZatp", "La ficha ha dejado de estar reservada. Ábrala otra vez.")},
    {ErrorZatp::errorFichaRechazadoPorTrigger,
     QT_TRANSLATE_NOOP("ErroresZatp", "No cumple una regla de la aplicación.")},
    {ErrorZatp::errorDesconocido, QT_TRANSLATE_NOOP("ErroresZatp", "El servidor lo ha rechazado sin decir por qué.")},
    {ErrorZatp::errorHayCajasConInstancias,
     QT_TRANSLATE_NOOP("ErroresZatp", "Está instalada en el servidor, con sus datos.")},
    {ErrorZatp::errorProceso,
     QT_TRANSLATE_NOOP("ErroresZatp",
                       "Un proceso de la aplicación ha fallado en el servidor. Avise al administrador: el registro del "
                       "servidor dice por qué.")},
    {ErrorZatp::errorNoCoincideOrigen,
     QT_TRANSLATE_NOOP("ErroresZatp",
                       "La aplicación pide a un proceso lo que no puede hacer. Avise a quien la ha hecho.")},
    {ErrorZatp::errorNavegadorAnticuado,
     QT_TRANSLATE_NOOP("ErroresZatp", "Esta versión está anticuada. Instale la nueva.")},
    {ErrorZatp::errorNavegadorDiferenteVersion,
     QT_TRANSLATE_NOOP("ErroresZatp",
                       "Este programa y el servidor son de versiones diferentes. Instale la misma en ambos.")},
    {ErrorZatp::errorInstanciaUsadaPorOtrasInstancias,
     QT_TRANSLATE_NOOP("ErroresZatp", "Otra solución se apoya en ella.")},
    {ErrorZatp::errorEngancheConTareasEnCurso,
     QT_TRANSLATE_NOOP("ErroresZatp", "Todavía hay procesos en marcha. Espere a que acaben.")},
    {ErrorZatp::errorUsuarioBloqueado,
     QT_TRANSLATE_NOOP("ErroresZatp", "La cuenta está bloqueada. Espere unos minutos o hable con el administrador.")},
    {ErrorZatp::errorCrearSolucion,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no puede guardar una solución con ese nombre.")},
    {ErrorZatp::errorCarpetaConDatosDeInstancias,
     QT_TRANSLATE_NOOP("ErroresZatp", "En esa carpeta están los datos de una aplicación.")},
    {ErrorZatp::errorFichaSinModificaciones, QT_TRANSLATE_NOOP("ErroresZatp", "No hay cambios que guardar.")},
    {ErrorZatp::errorFicheroConDatosDeInstancias,
     QT_TRANSLATE_NOOP("ErroresZatp", "En ese fichero están los datos de una aplicación.")},
    {ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor ha deshecho lo que estaba a medias. Compruebe qué se ha guardado.")},
    {ErrorZatp::errorTransaccionFinalizada,
     QT_TRANSLATE_NOOP("ErroresZatp", "Lo que estaba a medias ya se ha guardado.")},
    {ErrorZatp::errorInstanciaConTareasEjecutandose,
     QT_TRANSLATE_NOOP("ErroresZatp", "Trabaja en ella una tarea. Espere a que acabe.")},
    {ErrorZatp::errorBloquearTablas,
     QT_TRANSLATE_NOOP("ErroresZatp", "Otro usuario está trabajando con los mismos datos. Inténtelo más tarde.")},
    {ErrorZatp::errorCopiarInstancia,
     QT_TRANSLATE_NOOP("ErroresZatp", "El servidor no puede copiar los datos. Avise al administrador.")},
};

// A constant initial value, set before any code runs, so a PonFichaOcupada called while other
// static objects are being built is not undone later. It is a plain pointer without a lock: set it
// before other threads call FalloDe.
static std::function<QString()> (*fichaOcupada)() = nullptr;

// The answer is the constant true, which lets the call stand as the initialiser of a variable. A
// second call replaces the first function, and a null pointer takes it out again, after which a
// busy record is no longer named.
bool PonFichaOcupada(std::function<QString()> (*ocupada)())
{
    fichaOcupada = ocupada;
    return true;
}

// The text of the result stays empty for most codes. That is not a failure: GetFraseRechazo reads
// an empty text as a request for the general sentence of the code, so whoever shows a Fallo should
// go through it and not print the string itself.
Fallo FalloDe(int error)
{
    // A lost link or session, codes 1, 2, 10 and 31, is marked as already told, so that it is not
    // announced once more for each thing that fails because of it.
    Fallo fallo({}, static_cast<unsigned short>(error), EsFaltaDeEnlace(error));
    // The plugged-in function runs now, but it only hands over another function, which is kept in
    // the Fallo. Finding out who has the record may ask the server, and that waits until
    // NombraOcupada is called.
    if (fichaOcupada &&
        (error == ErrorZatp::errorFichaOcupada || error == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada))
        fallo.ocupada = fichaOcupada();
    // Read once, so that the tests below compare and quote the same motive. Its words are copied
    // into the Fallo, which no longer depends on it afterwards.
    const MotivoDeRegla motivo = MotivoDeRegla::GetUltimo();
    // Without a rule, the transaction has been lost.
    if (error == ErrorZatp::errorFichaRechazadoPorTrigger ||
        (error == ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa && motivo.error == error))
        fallo.append(MotivoDeRegla::GetFraseUltimo());
    // A failed process gets two lines, the general sentence and below it what the process said.
    // When it said nothing, or the motive is of another error, the general sentence comes alone,
    // through GetFraseRechazo.
    if (error == ErrorZatp::errorProceso && motivo.error == error && !motivo.dicho.isEmpty())
        fallo.append(GetFraseErrorZatp(error) + QLatin1Char('\n') + motivo.dicho);
    return fallo;
}

// Does not look at dicho: a Fallo already told still gets a sentence here, so the caller tests
// that first.
QString GetFraseRechazo(const Fallo& fallo)
{
    // The Fallo's own text comes first, then who has the busy record, and last the sentence of the
    // code. The record is asked for only when there is no text, because that may cost a call to
    // the server. Code 20 with no function plugged in has neither, and ends with the sentence of
    // its row.
    const QString frase = fallo.isEmpty() ? fallo.NombraOcupada() : QString(fallo);
    return frase.isEmpty() ? GetFraseErrorZatp(fallo.codigo) : frase;
}

QString GetFraseRechazo(int error) { return GetFraseRechazo(FalloDe(error)); }

QString GetFraseErrorZatp(int error)
{
    const auto busca = [](int cual) {
        return std::find_if(std::begin(frasesErroresZatp), std::end(frasesErroresZatp),
                            [cual](const auto& f) { return f.error == cual; });
    };
    // A newer server may have more codes. What anybody else answers reads as a number beyond all of them.
    constexpr int maximoCodigo = 255;
    const auto* frase = busca(error);
    // Code 200 has no row but is within the limit, so it is searched again as errorDesconocido.
    // Code 300 is beyond it, is not searched again, and stays at the end of the table, which the
    // return below reads as an answer from something that is no server of this application.
    if (frase == std::end(frasesErroresZatp) && error <= maximoCodigo)
        frase = busca(ErrorZatp::errorDesconocido);
    return frase != std::end(frasesErroresZatp)
               ? QCoreApplication::translate("ErroresZatp", frase->texto)
               : QCoreApplication::translate("ErroresZatp", "Lo que contesta en esa dirección no es un servidor de "
                                                            "esta aplicación. Compruebe la dirección y el puerto.");
}

QString GetFraseEntrada(int error, const QString& servidor)
{
    // Rights are looked at later.
    return error == ErrorZatp::errorNoAutorizado && !servidor.startsWith(QLatin1String("zatps:"), Qt::CaseInsensitive)
               ? QCoreApplication::translate("ErroresZatp", "El servidor solo admite conexiones cifradas. Ponga "
                                                            "zatps:// al principio de su dirección.")
               : GetFraseErrorZatp(error);
}
