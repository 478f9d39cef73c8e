#include "server/ComandosRunBusca.h"

#include "server/ComandosRunFichas.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

void LeeValor(ZCPeticion& peticion, DosLimites& limites)
{
    peticion.enlace.ReadResponse(limites.desde);
    limites.hasta.resize(limites.desde.size());
    peticion.enlace.ReadResponse(limites.hasta.data(), limites.hasta.size(), 60);
}

namespace {

/// A search in the table, and mostly in an index, that the request names.
struct Busqueda
{
    Busqueda(ZCPeticion& peticion, int parametro, bool conIndice = true)
        : lectura(peticion.servidor.base), acceso(peticion.servidor, lectura, peticion.sesion),
          tabla(acceso.Tabla(TablaDe(peticion, parametro))), indice(peticion.Parametro(parametro + 1))
    {
        if (conIndice && !tabla.Indice(indice).IsValid())
            throw Rechazo{ErrorZatp::errorIndiceDesconocido};
    }

    ZCBaseDatos::Lectura lectura;
    ZCAccesoDatos acceso;
    ZCServerTabla& tabla;
    const ZCIdentificadorPrimario indice;
};

/// The number found, and its key.
quint32 Busca(ZCPeticion& peticion, const Busqueda& b, const QByteArray& clave, QByteArray& hallada)
{
    const quint32 posicion = peticion.parametros.size() > 2 ? peticion.Numero(2, 10) : quint32(clIgual);
    const quint32 n = posicion <= clUltima ? b.tabla.BusKeyCual(EPosicionClave(posicion), b.indice, clave, &hallada) : 0;
    if (!n)
        throw Rechazo{ErrorZatp::errorFichaInexistente};
    return n;
}

} // namespace

void KeyBusca(ZCPeticion& peticion, const QByteArray& clave)
{
    QByteArray hallada;
    const quint32 n = Busca(peticion, Busqueda(peticion, 0), clave, hallada);
    peticion.Responde(n, hallada);
}

void KeyBuscaLeeFicha(ZCPeticion& peticion, const QByteArray& clave)
{
    Busqueda b(peticion, 0);
    QByteArray hallada;
    const quint32 n = Busca(peticion, b, clave, hallada);
    const QByteArray bytes = LeeFicha(b.lectura, b.tabla.GetGuardada().lee, n);
    if (bytes.isNull()) // deleted between the two
        throw Rechazo{ErrorZatp::errorFichaInexistente};
    peticion.Responde(ImagenFicha(n, bytes));
}

void KeyBuscaLockLeeFicha(ZCPeticion& peticion, const QByteArray& clave)
{
    const auto busca = [&] {
        const Busqueda b(peticion, 1);
        return b.tabla.BusKeyCual(clIgual, b.indice, clave);
    };
    const TablaGuardada* tabla = peticion.servidor.instancias.GetTabla(TablaDe(peticion, 1));
    // While we wait for the record, its key may go to another one.
    for (quint32 n = busca(); n;) {
        const QByteArray bytes = BloqueaYLee(peticion, peticion.Numero(0), *tabla, n);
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
    const Busqueda b(peticion, 0);
    ZCTabladir lista;
    b.tabla.BusKeyMulti(b.indice, claves, lista);
    peticion.Responde(lista);
}

void KeyBuscaMultiLeeFicha(ZCPeticion& peticion, const ZCKeyArray& claves)
{
    const Busqueda b(peticion, 0);
    ZCTabladir lista;
    ZCKeyArray faltan(claves.Keylen());
    b.tabla.BusKeyMulti(b.indice, claves, lista, &faltan);
    peticion.RespondeCon([&servidor = peticion.servidor, lee = b.tabla.GetGuardada().lee, lista,
                          faltan](ZCZatpBlockingSocket& s) {
        EnviaFichas(servidor, s, lee, lista);
        s.AddToEnvio(faltan);
    });
}

void KeyBuscaEntreLimites(ZCPeticion& peticion, const DosLimites& limites)
{
    const Busqueda b(peticion, 0);
    ZCTabladir lista;
    b.tabla.BusTdLimites(b.indice, limites.desde, limites.hasta, lista);
    peticion.Responde(lista);
}

void KeyBuscaTkEntreLimites(ZCPeticion& peticion, const DosLimites& limites)
{
    const Busqueda b(peticion, 0);
    const ZCDisenoIndice* indice = b.tabla.GetDiseno()->BuscaIndice(b.indice);
    ZCKeydirArray claves(indice->tipo, indice->longitud);
    b.tabla.BusTkLimites(b.indice, limites.desde, limites.hasta, claves);
    peticion.Responde(claves);
}

void KeyBuscaPorPalabras(ZCPeticion& peticion, const QString& texto)
{
    const Busqueda b(peticion, 0);
    ZCTabladir lista;
    b.tabla.BusTdPalabras(b.indice, texto, peticion.SiNo(2), lista);
    peticion.Responde(lista);
}

void KeyBuscaPorTrozos(ZCPeticion& peticion, const QString& texto)
{
    const Busqueda b(peticion, 0);
    ZCTabladir lista;
    b.tabla.BusTdTrozosPalabras(b.indice, texto, lista);
    peticion.Responde(lista);
}

void BuscaAll(ZCPeticion& peticion)
{
    const Busqueda b(peticion, 0, false);
    ZCTabladir lista;
    b.tabla.BusAll(lista);
    peticion.Responde(lista);
}

static void RespondeCampo(ZCPeticion& peticion, bool hayCampo, const ZCTabladir& lista)
{
    if (!hayCampo)
        throw Rechazo{ErrorZatp::errorCampoDesconocido};
    peticion.Responde(lista);
}

void BuscaCampoIgual(ZCPeticion& peticion, const QByteArray& valor)
{
    const Busqueda b(peticion, 0, false);
    ZCTabladir lista;
    RespondeCampo(peticion, b.tabla.BusCampoIgual(b.indice, valor, lista), lista);
}

void BuscaCampoLimites(ZCPeticion& peticion, const DosLimites& limites)
{
    const Busqueda b(peticion, 0, false);
    ZCTabladir lista;
    RespondeCampo(peticion, b.tabla.BusCampoLimites(b.indice, limites.desde, limites.hasta, lista), lista);
}
