/*
 * Puts what went wrong with a solution or a box into words for the user. An error number is looked
 * up in a table of sentences written for the box store, and a number without an entry there falls
 * through to the general sentences of `GetFraseErrorZatp`. A second function words who holds a
 * box, and tells the user's own name from that of others by the session open on the server of the
 * box.
 */
#include "core/store/MotivoDelEstibador.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"

// The macro only marks each text for translation and leaves it as it is; the translating is done
// at look-up, in the language then in force. The context named here has to be the class whose `tr`
// is called below, or no translation is found.
static const struct
{
    unsigned short error;
    const char* texto;
} motivosEstibador[] = {
    {ErrorZatp::errorSocket,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "Se ha perdido la conexión con el servidor. Vuelva a intentarlo.")},
    {ErrorZatp::errorCierreComando, QT_TRANSLATE_NOOP("ZCMapEstibador", "Se ha cancelado.")},
    {ErrorZatp::errorSitioDesconocido,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "Esa solución ya no existe, o no tiene permiso para verla.")},
    {ErrorZatp::errorCajaDesconocida,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "No está en la solución, o no tiene permiso para verlo.")},
    {ErrorZatp::errorYaExiste, QT_TRANSLATE_NOOP("ZCMapEstibador", "Ya hay otro con ese nombre.")},
    {ErrorZatp::errorNoExiste, QT_TRANSLATE_NOOP("ZCMapEstibador", "No existe.")},
    {ErrorZatp::errorTestigoEnganche,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "La sesión con el servidor ha terminado. Vuelva a conectarse.")},
    {ErrorZatp::errorNoAutorizado, QT_TRANSLATE_NOOP("ZCMapEstibador", "No tiene permiso para hacerlo.")},
    {ErrorZatp::errorOperacion, QT_TRANSLATE_NOOP("ZCMapEstibador", "El servidor no lo ha aceptado.")},
    {ErrorZatp::errorCajaBloqueada, QT_TRANSLATE_NOOP("ZCMapEstibador", "Lo está modificando otra persona.")},
    {ErrorZatp::errorCajaSinBloquear,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "No lo está editando. Elija antes Proyecto, Editar.")},
    {ErrorZatp::errorDiscoLectura, QT_TRANSLATE_NOOP("ZCMapEstibador", "El fichero está dañado o no se puede leer.")},
    {ErrorZatp::errorDiscoEscritura,
     QT_TRANSLATE_NOOP("ZCMapEstibador",
                       "No se puede escribir en el disco. Compruebe que queda sitio y que tiene permiso.")},
    {ErrorZatp::errorConexionConServer, QT_TRANSLATE_NOOP("ZCMapEstibador", "No hay conexión con el servidor.")},
    {ErrorZatp::errorHayCajasConInstancias,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "Está instalada en el servidor, con sus datos.")},
    {ErrorZatp::errorInstanciaConEnganches,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "Hay alguien trabajando con ella. Cierre antes los programas que la usan.")},
    {ErrorZatp::errorInstanciaConTareasEjecutandose,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "Hay un proceso en marcha en el servidor. Espere a que acabe.")},
    {ErrorZatp::errorCrearSolucion,
     QT_TRANSLATE_NOOP("ZCMapEstibador", "El servidor no puede guardar una solución con ese nombre.")},
};

// The first entry with the number wins, so a second one for the same number would have no effect.
QString MotivoDelEstibador(unsigned short error)
{
    for (const auto& motivo : motivosEstibador)
        if (motivo.error == error)
            return ZCMapEstibador::tr(motivo.texto);
    return GetFraseErrorZatp(error);
}

QString QuienModifica(const ZCMapCaja* caja)
{
    // An empty name gives an empty sentence, which callers can take for "nobody known".
    const QString quien = caja->GetQuienBloquea();
    if (quien.isEmpty())
        return QString();
    const ZCSitio* sitio = caja->GetSitio();
    // Names are compared only for a solution on a server. A box without a solution, or in one on
    // this disk, has no session to compare with and gets the neutral sentence.
    const bool esUnoMismo =
        sitio && !sitio->EsLocal() && GetGestorEnganchesClient()->GetEnganche(sitio->servidor).m_sUsuario == quien;
    return esUnoMismo
               ? ZCMapEstibador::tr("Lo está modificando usted (%1) en otra ventana o en otro ordenador.").arg(quien)
               : ZCMapEstibador::tr("Lo está modificando: %1").arg(quien);
}
