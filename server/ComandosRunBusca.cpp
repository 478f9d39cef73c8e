/*
 * Answers the requests that look for records by key, limits, words or the value of a field, and
 * rebuilds a complex index. A search builds a Busqueda from the parameters, which opens a reading
 * connection and finds the table and the index, or refuses; what it finds goes into the answer as
 * numbers, keys or whole records. The simple and the complex form of a command share one handler:
 * BuscaComplejo tells them apart by the command, and the parameters behind the index shift by one.
 */
#include "server/ComandosRunBusca.h"

#include "server/ComandosRunFichas.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

void LeeValor(ZCPeticion& peticion, DosLimites& limites)
{
    // The second limit comes without a length of its own. It is as long as the first, so its
    // buffer has to be resized before it is read.
    peticion.enlace.ReadResponse(limites.desde);
    limites.hasta.resize(limites.desde.size());
    peticion.enlace.ReadResponse(limites.hasta.data(), limites.hasta.size(), 60);
}

namespace {

/// The complex index that the request names, brought up to date; null for a command that searches in a table.
const ZCIndicesComplejos::Indice* BuscaComplejo(const ZCPeticion& peticion, int parametro)
{
    // Rests on the order of the commands: those on complex indexes must go on standing together
    // between these two.
    if (peticion.comando < ComRun::KeyBuscaIC || peticion.comando > ComRun::KeyBuscaPorTrozosIC)
        return nullptr;
    ZCIndicesComplejos& complejos = peticion.servidor.complejos;
    const auto& complejo =
        complejos.Busca(peticion.sesion->instancia, ZCIdentificadorPrimario(peticion.Parametro(parametro)));
    complejos.PonAlDia();
    return &complejo;
}

/// A search in the table, and mostly in an index of it, that the request names, or in a complex index.
struct Busqueda
{
    // The members are initialised in the order of their declaration, which matters: complejo
    // decides the table and the value of detras, acceso uses lectura, and tabla comes out of
    // acceso. With parametro 0, a request on a table names table and index, so detras is 2; a
    // complex index stands alone, and detras is 1.
    explicit Busqueda(ZCPeticion& peticion, int parametro = 0, bool conIndice = true)
        : complejo(BuscaComplejo(peticion, parametro)), lectura(peticion.servidor.base),
          acceso(peticion.servidor, lectura, peticion.sesion),
          tabla(acceso.Tabla(complejo ? complejo->buscada : TablaDe(peticion, parametro))),
          id(peticion.Parametro(parametro + 1)), detras(parametro + (complejo ? 1 : 2))
    {
        // indice is given the address of what entradas holds, so a Busqueda has to stay where it
        // was built.
        if (complejo)
            indice = ZCBuscadorIndice(complejo->diseno, &entradas.emplace(acceso, complejo->guardado));
        else if (conIndice)
            indice = tabla.Indice(id);
        if (conIndice && !indice.IsValid())
            throw Rechazo{ErrorZatp::errorIndiceDesconocido};
    }

    const ZCIndicesComplejos::Indice* const complejo;
    ZCBaseDatos::ConexionLectora lectura;
    ZCAccesoDatos acceso;
    ZCServerTabla& tabla; ///< of the records to be found
    const ZCIdentificadorPrimario id;
    const int detras; ///< the parameter behind the index
    std::optional<ZCServerIndice> entradas;
    ZCBuscadorIndice indice;
};

/// The number found, and its key. The position is the last parameter, if there is one.
quint32 Busca(const ZCPeticion& peticion, const Busqueda& b, const QByteArray& clave, QByteArray& hallada)
{
    const quint32 posicion = peticion.parametros.size() > b.detras ? peticion.Numero(b.detras, 10) : quint32(clIgual);
    // A position beyond clUltima is not even cast, but treated like a key that is not there.
    const quint32 n = posicion <= clUltima ? b.indice.BusKeyCual(EPosicionClave(posicion), clave, &hallada) : 0;
    if (!n)
        throw Rechazo{ErrorZatp::errorFichaInexistente};
    return n;
}

} // namespace

void KeyBusca(ZCPeticion& peticion, const QByteArray& clave)
{
    const Busqueda b(peticion);
    QByteArray hallada;
    const quint32 n = Busca(peticion, b, clave, hallada);
    peticion.Responde(n, hallada);
}

void KeyBuscaLeeFicha(ZCPeticion& peticion, const QByteArray& clave)
{
    Busqueda b(peticion);
    QByteArray hallada;
    const quint32 n = Busca(peticion, b, clave, hallada);
    peticion.Responde(ImagenFicha(n, LeeFicha(b.lectura, b.tabla.GetGuardada(), n)));
}

void KeyBuscaLockLeeFicha(ZCPeticion& peticion, const QByteArray& clave)
{
    const TablaGuardada* tabla = nullptr;
    const auto busca = [&] {
        // The search ends with this call and its connection with it, so this one is not held while
        // BloqueaYLee waits.
        const Busqueda b(peticion, 1);
        tabla = &b.tabla.GetGuardada();
        return b.indice.BusKeyCual(clIgual, clave);
    };
    // While we wait for the record, its key may go to another one.
    for (quint32 n = busca(); n;) {
        const QByteArray bytes = BloqueaYLee(peticion, peticion.Numero(0), *tabla, n);
        // Say the key led to 7, and once 7 is locked it leads to 9: then 9 is locked and read in
        // its turn, and answered only if the key still leads there.
        const quint32 ahora = busca();
        if (ahora == n) {
            peticion.Responde(ImagenFicha(n, bytes));
            return;
        }
        n = ahora;
    }
    throw Rechazo{ErrorZatp::errorFichaInexistente};
}

void KeyBuscaMultiFicha(ZCPeticion& peticion, const ZCKeyArray& claves)
{
    const Busqueda b(peticion);
    ZCTabladir lista;
    b.tabla.BusKeyMulti(b.id, claves, lista);
    peticion.Responde(lista);
}

void KeyBuscaMultiLeeFicha(ZCPeticion& peticion, const ZCKeyArray& claves)
{
    const Busqueda b(peticion);
    ZCTabladir lista;
    ZCKeyArray faltan(claves.Keylen());
    b.tabla.BusKeyMulti(b.id, claves, lista, &faltan);
    // These are copies, since the search ends with this method; EnviaFichas opens connections of
    // its own.
    peticion.RespondeCon([&servidor = peticion.servidor, lee = b.tabla.GetGuardada().lee,
                          entre = b.tabla.GetGuardada().leeEntre, lista, faltan](ZCZatpBlockingSocket& s) {
        EnviaFichas(servidor, s, lee, entre, lista);
        s.AddToEnvio(faltan);
    });
}

void KeyBuscaEntreLimites(ZCPeticion& peticion, const DosLimites& limites)
{
    const Busqueda b(peticion);
    ZCTabladir lista;
    b.indice.BusTdLimites(limites.desde, limites.hasta, lista);
    peticion.Responde(lista);
}

void KeyBuscaTkEntreLimites(ZCPeticion& peticion, const DosLimites& limites)
{
    const Busqueda b(peticion);
    ZCKeydirArray claves;
    b.indice.BusTkLimites(limites.desde, limites.hasta, claves);
    peticion.Responde(claves);
}

void KeyBuscaPorPalabras(ZCPeticion& peticion, const QString& texto)
{
    const Busqueda b(peticion);
    ZCTabladir lista;
    // The parameter behind the index sets what KeyBuscaPorTrozos fixes as true.
    b.indice.BusTdPalabras(texto, peticion.SiNo(b.detras), lista);
    peticion.Responde(lista);
}

void KeyBuscaPorTrozos(ZCPeticion& peticion, const QString& texto)
{
    const Busqueda b(peticion);
    ZCTabladir lista;
    b.indice.BusTdPalabras(texto, true, lista);
    peticion.Responde(lista);
}

void BuscaAll(ZCPeticion& peticion)
{
    const Busqueda b(peticion, 0, false);
    ZCTabladir lista;
    b.tabla.BusAll(lista);
    peticion.Responde(lista);
}

void BuscaCampoIgual(ZCPeticion& peticion, const QByteArray& valor) { BuscaCampoLimites(peticion, {valor, valor}); }

void BuscaCampoLimites(ZCPeticion& peticion, const DosLimites& limites)
{
    // The second parameter names a field here, so it must not be looked up as an index.
    const Busqueda b(peticion, 0, false);
    ZCTabladir lista;
    if (!b.tabla.BusCampoLimites(b.id, limites.desde, limites.hasta, lista))
        throw Rechazo{ErrorZatp::errorCampoDesconocido};
    peticion.Responde(lista);
}

void UtilRegenIndiceComplejo(ZCPeticion& peticion)
{
    ZCIndicesComplejos& complejos = peticion.servidor.complejos;
    // Starts at -1 so that 0 percent is reported too; after that, only a changed figure is.
    int dicho = -1;
    complejos.Regenera(complejos.Busca(peticion.sesion->instancia, ZCIdentificadorPrimario(peticion.Parametro(0))),
                       [&](int porCiento) {
                           if (porCiento != dicho)
                               peticion.Progreso(dicho = porCiento, QStringLiteral("0"));
                       });
}
