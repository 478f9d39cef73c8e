/*
 * Lets a program work with the records of the installed solution through calls to the server. A
 * Sesion logs in, finds the data instance, opens a second session on its records and keeps the box
 * that describes them. Records travel as Fichas, which find their fields by identifier. The first
 * write or lock opens a transaction that later ones share, until Confirma ends it or the
 * destructor aborts it. `Exige` turns a refusal into a thrown Aviso, so the code after such a call
 * can count on its success.
 */
#include "examples/ribera/Sesion.h"

#include "core/kinds/Indice.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/records/Claves.h"
#include "core/records/ZCTabladir.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/FraseErrorZatp.h"

#include <algorithm>

// Causes that the user can do something about get advice of their own. The number goes into the
// Aviso beside the text, so that whoever catches it can still tell one error from another.
void Exige(unsigned short error, const QString& que)
{
    QString porque;
    switch (error) {
    case ErrorZatp::OK: return;
    case ErrorZatp::errorSocket:
    case ErrorZatp::errorConexionConServer:
        porque = QStringLiteral("el servidor no contesta. Repita la orden: lo que no se confirmó no cuenta.");
        break;
    case ErrorZatp::errorDiscoEscritura:
    case ErrorZatp::errorDiscoLectura:
        porque =
            QStringLiteral("el servidor no puede usar su disco. Mire si está lleno, haga sitio y repita la orden.");
        break;
    case ErrorZatp::errorUsuarioPassword:
        porque =
            QStringLiteral("la contraseña ya no es la que guarda esta carpeta en el fichero «clave». Escriba en él "
                           "la de ahora y repita la orden.");
        break;
    default:
        // The words of a failed rule come before the general phrase for the number, because they
        // say more. The phrase serves only when there are none.
        porque = FalloDe(error); // what a rule has told
        if (porque.isEmpty())
            porque = GetFraseErrorZatp(error);
    }
    throw Aviso{que + QStringLiteral(": ") + porque, error};
}

QString EntraADesarrollar(const Acceso& acceso, const QString& que)
{
    QString sesion;
    QList<ZCSitio*> sitios;
    Exige(GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, sesion, sitios),
          que);
    // The list comes with the answer and is not wanted here. A QList of pointers does not delete
    // what it points to, so that is done by hand.
    qDeleteAll(sitios);
    return sesion;
}

// Records

int Ficha::Posicion(const char* campo) const
{
    // A negative position means that the table has no such field. It is stopped here, so the
    // getters and `Pon` go on only with a position that exists.
    const int i = m_registro.GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo));
    if (i < 0)
        throw Aviso{QStringLiteral("%1 no tiene el campo %2. Se lo ha quitado alguien; pruebe con otra "
                                   "carpeta: --data DIR.")
                        .arg(m_registro.GetTabla()->GetNombre(), QLatin1String(campo))};
    return i;
}

QString Ficha::Texto(const char* campo) const
{
    // The type of this variable chooses the overload of GetCampo, and so the form in which the
    // value comes. Numero and Fecha work the same way.
    QString valor;
    m_registro.GetCampo(Posicion(campo), valor);
    return valor;
}

ZCDecimal Ficha::Numero(const char* campo) const
{
    ZCDecimal valor;
    m_registro.GetCampo(Posicion(campo), valor);
    return valor;
}

QDate Ficha::Fecha(const char* campo) const
{
    QDate valor;
    m_registro.GetCampo(Posicion(campo), valor);
    return valor;
}

void Ficha::PonImagen(const char* campo, const QImage& imagen)
{
    // Called for its check alone: an object field is reached by its identifier and not by its
    // position, but a missing one must still end in the same Aviso.
    Posicion(campo);
    m_registro.NewCampoObjeto(ZCIdentificadorPrimario(campo))->SetImage(imagen, "PNG");
}

void Ficha::PonTexto(const char* campo, const QString& texto)
{
    Posicion(campo);
    m_registro.NewCampoObjeto(ZCIdentificadorPrimario(campo))->SetTexto(texto);
}

// The session

Sesion::Sesion(const Acceso& acceso) : m_url(acceso.url)
{
    const QString que = QStringLiteral("No se puede entrar en la solución");
    Exige(GetGestorEnganchesClient()->RemotoRunConectar(m_url, acceso.usuario, acceso.password, m_raiz), que);
    QList<ZCInstanciaDatos> instancias;
    // A call that fails and a list that is empty are told alike. Past this point there is at least
    // one instance, on which the fallback to the first one relies.
    if (!RemotoRunGetInstanciasDatos(m_url, m_raiz, instancias, false) || instancias.isEmpty())
        throw Aviso{que + QStringLiteral(": no está instalada.")};
    // There may be others beside the sample's own, or one that is called otherwise.
    auto suya = std::find_if(instancias.cbegin(), instancias.cend(),
                             [](const ZCInstanciaDatos& una) { return una.m_idCaja == QLatin1String("ribera.zcd"); });
    if (suya == instancias.cend())
        suya = instancias.cbegin();
    ZCInstanciaDatos instancia;
    ConexionInstancia conexion;
    // Opens the session with the records under that of the login, for the number of the instance
    // chosen above. `instancia` and `conexion` are filled by the answer and used below.
    Exige(RemotoRunReConectarDatos(m_url, m_raiz, suya->m_numero, true, 0, QString(), instancia, conexion), que);
    m_enganche = conexion.enganche;
    // The server's own box says what its records look like.
    m_caja = GetEstibador()->GetCaja(instancia.m_idCaja);
    // A box that the store already holds under this identifier is used as it is. Only otherwise is
    // one built from the data that came with the connection.
    if (!m_caja)
        m_caja = GetEstibador()->LoadCajaFromData(conexion.caja);
    if (!m_caja)
        throw Aviso{que + QStringLiteral(": su caja de datos está dañada.")};
    GetEstibador()->ReinitHistoricos();
}

Sesion::~Sesion()
{
    // Whatever was not confirmed is undone. The answers are not looked at here, since an exception
    // must not leave a destructor.
    if (m_transaccion)
        RemotoRunTrnAbort(m_url, m_enganche, m_transaccion);
    // The session with the records goes first, because it lies below that of the login.
    for (const QString& enganche : {m_enganche, m_raiz})
        GetGestorEnganchesClient()->RemotoRunDesconectar(m_url, enganche, false);
}

// Never returns null: an unknown table ends in an Aviso, so the callers use the result unchecked.
const ZCMapObjeto* Sesion::GetTabla(const char* tabla) const
{
    if (const ZCMapObjeto* objeto = m_caja->GetObjeto(moTabla, ZCIdentificadorPrimario(tabla)))
        return objeto;
    throw Aviso{QStringLiteral("La solución no tiene la tabla %1.").arg(QLatin1String(tabla))};
}

// Begins the transaction when it is first needed, and hands the same number to each later call.
// Zero stands for none open, so a session that only reads never begins one.
unsigned int Sesion::Transaccion()
{
    if (!m_transaccion)
        Exige(RemotoRunTrnIni(m_url, m_enganche, QStringLiteral("Muestra"), m_transaccion),
              QStringLiteral("No se puede empezar una transacción"));
    return m_transaccion;
}

void Sesion::Agrega(Ficha& ficha)
{
    const unsigned int transaccion = Transaccion();
    Exige(RemotoRunFichaAlta(m_url, m_enganche, transaccion, ficha.GetRegistro()),
          QStringLiteral("No se puede dar de alta en %1").arg(ficha.GetRegistro().GetTabla()->GetNombre()));
}

void Sesion::Bloquea(Ficha& ficha)
{
    // A lock needs a transaction as a write does. If none is open this begins one, which lasts
    // until Confirma or the end of the session, even when nothing is written after it.
    const unsigned int transaccion = Transaccion();
    Exige(RemotoRunFichaBloqueaLee(m_url, m_enganche, transaccion, ficha.GetRegistro()),
          QStringLiteral("No se puede bloquear una ficha de %1").arg(ficha.GetRegistro().GetTabla()->GetNombre()));
}

void Sesion::Modifica(Ficha& ficha)
{
    const unsigned int transaccion = Transaccion();
    Exige(RemotoRunFichaModificacion(m_url, m_enganche, transaccion, ficha.GetRegistro()),
          QStringLiteral("No se puede modificar una ficha de %1").arg(ficha.GetRegistro().GetTabla()->GetNombre()));
}

void Sesion::Elimina(Ficha& ficha)
{
    const unsigned int transaccion = Transaccion();
    Exige(RemotoRunFichaBaja(m_url, m_enganche, transaccion, ficha.GetRegistro()),
          QStringLiteral("No se puede eliminar una ficha de %1").arg(ficha.GetRegistro().GetTabla()->GetNombre()));
}

void Sesion::Confirma()
{
    // The number is forgotten before the server is asked. If the answer is a refusal, the next
    // write begins a new transaction and the destructor does not abort this one. With none open,
    // nothing is sent.
    const unsigned int transaccion = std::exchange(m_transaccion, 0);
    if (transaccion)
        Exige(RemotoRunTrnFin(m_url, m_enganche, transaccion), QStringLiteral("No se puede confirmar lo escrito"));
}

QList<Ficha> Sesion::Lee(const char* tabla, const char* indice, const QString& valor) const
{
    const ZCMapObjeto* objeto = GetTabla(tabla);
    const ZCIdentificadorPrimario idTabla = objeto->GetIdentificador();
    const ZCIdentificadorPrimario idIndice(indice);
    const QString que = QStringLiteral("No se puede leer %1").arg(objeto->GetNombre());
    // Null when the table has no index object of that name. The identifier is then passed on as
    // given, and the search goes by limits.
    const ZCMapObjeto* usado = objeto->GetObjeto(moIndice, idIndice);
    ZCTabladir lista;
    if (usado && GetTipoIndice(usado) == tiPalabras) {
        Exige(RemotoRunKeyBuscaPorPalabras(m_url, m_enganche, idTabla, idIndice, valor, true, lista), que);
    } else if (usado && GetTipoIndice(usado) == tiTrozosDePalabras) {
        Exige(RemotoRunKeyBuscaPorTrozos(m_url, m_enganche, idTabla, idIndice, valor, lista), que);
    } else {
        // Without a value both limits are made from no key parts, which spans the whole index.
        // With one, the lower and the upper limit are made from that same single part.
        const QList<ZCDato> valores = valor.isEmpty() ? QList<ZCDato>() : QList<ZCDato>{ZCDato(valor)};
        QByteArray desde;
        QByteArray hasta;
        CalcularBufferClave(objeto, idIndice, valores, desde, modoBusDesde);
        CalcularBufferClave(objeto, idIndice, valores, hasta, modoBusHasta);
        Exige(RemotoRunKeyBuscaEntreLimites(m_url, m_enganche, idTabla, idIndice, desde, hasta, lista), que);
    }
    QList<Ficha> fichas;
    // One record serves as the buffer for all that are read. The callback must append a copy each
    // time, before the next record takes its place.
    Ficha leida(objeto);
    Exige(RemotoRunFichaMultiLee(m_url, m_enganche, lista, leida.GetRegistro(), [&] { fichas.append(leida); }), que);
    return fichas;
}

Ficha Sesion::LeeUna(const char* tabla, const char* indice, const QString& valor) const
{
    // Reads all that match and keeps the first, so it suits a value that few records share.
    const QList<Ficha> fichas = Lee(tabla, indice, valor);
    if (fichas.isEmpty())
        throw Aviso{QStringLiteral("%1 no tiene la ficha %2.").arg(GetTabla(tabla)->GetNombre(), valor)};
    return fichas.first();
}

void Sesion::PonVariable(const char* variable, int valor)
{
    // No transaction number is passed, unlike in the writes of records: Confirma has no part in
    // this change.
    Exige(RemotoRunVariableSet(m_url, m_enganche, ZCIdentificadorPrimario(variable), -1, ZCDato(valor)),
          QStringLiteral("No se puede cambiar %1").arg(QLatin1String(variable)));
}
