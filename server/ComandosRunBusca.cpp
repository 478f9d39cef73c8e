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

    ZCBaseDatos::ConexionLectora lectura;
    ZCAccesoDatos acceso;
    ZCServerTabla& tabla;
    const ZCIdentificadorPrimario indice;
};

/// The number found, and its key. The position is the last parameter, if there is one.
quint32 Busca(ZCPeticion& peticion, int parametro, const ZCBuscadorIndice& indice, const QByteArray& clave,
              QByteArray& hallada)
{
    const quint32 posicion = peticion.parametros.size() > parametro ? peticion.Numero(parametro, 10) : quint32(clIgual);
    const quint32 n = posicion <= clUltima ? indice.BusKeyCual(EPosicionClave(posicion), clave, &hallada) : 0;
    if (!n)
        throw Rechazo{ErrorZatp::errorFichaInexistente};
    return n;
}

void RespondeFicha(ZCPeticion& peticion, ZCConexion& conexion, const TablaGuardada& tabla, quint32 n)
{
    const QByteArray bytes = LeeFicha(conexion, tabla.lee, n);
    if (bytes.isNull()) // deleted since it was found
        throw Rechazo{ErrorZatp::errorFichaInexistente};
    peticion.Responde(ImagenFicha(n, bytes));
}

/// Locks and reads the record that a search finds. While we wait for it, its key may go to another one.
void RespondeBloqueada(ZCPeticion& peticion, const TablaGuardada& tabla, const std::function<quint32()>& busca)
{
    for (quint32 n = busca(); n;) {
        const QByteArray bytes = BloqueaYLee(peticion, peticion.Numero(0), tabla, n);
        const quint32 ahora = busca();
        if (ahora == n) {
            peticion.Responde(ImagenFicha(n, bytes));
            return;
        }
        n = ahora;
    }
    throw Rechazo{ErrorZatp::errorFichaInexistente};
}

/// A search in the complex index that the request names.
struct BusquedaCompleja
{
    BusquedaCompleja(ZCPeticion& peticion, int parametro)
        : complejo(AlDia(peticion, parametro)), lectura(peticion.servidor.base),
          acceso(peticion.servidor, lectura, peticion.sesion), entradas(acceso, complejo.guardado),
          indice(complejo.diseno, &entradas)
    {
    }
    static const ZCIndicesComplejos::Indice& AlDia(ZCPeticion& peticion, int parametro)
    {
        ZCIndicesComplejos& complejos = peticion.servidor.complejos;
        const auto& complejo =
            complejos.Busca(peticion.sesion->instancia, ZCIdentificadorPrimario(peticion.Parametro(parametro)));
        complejos.PonAlDia();
        return complejo;
    }

    const ZCIndicesComplejos::Indice& complejo;
    ZCBaseDatos::ConexionLectora lectura;
    ZCAccesoDatos acceso;
    ZCServerIndice entradas;
    const ZCBuscadorIndice indice;
};

} // namespace

void KeyBusca(ZCPeticion& peticion, const QByteArray& clave)
{
    const Busqueda b(peticion, 0);
    QByteArray hallada;
    const quint32 n = Busca(peticion, 2, b.tabla.Indice(b.indice), clave, hallada);
    peticion.Responde(n, hallada);
}

void KeyBuscaLeeFicha(ZCPeticion& peticion, const QByteArray& clave)
{
    Busqueda b(peticion, 0);
    QByteArray hallada;
    RespondeFicha(peticion, b.lectura, b.tabla.GetGuardada(),
                  Busca(peticion, 2, b.tabla.Indice(b.indice), clave, hallada));
}

void KeyBuscaLockLeeFicha(ZCPeticion& peticion, const QByteArray& clave)
{
    RespondeBloqueada(peticion, *peticion.servidor.instancias.GetTabla(TablaDe(peticion, 1)), [&] {
        const Busqueda b(peticion, 1);
        return b.tabla.BusKeyCual(clIgual, b.indice, clave);
    });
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
    peticion.RespondeCon([&servidor = peticion.servidor, lee = b.tabla.GetGuardada().lee,
                          entre = b.tabla.GetGuardada().leeEntre, lista, faltan](ZCZatpBlockingSocket& s) {
        EnviaFichas(servidor, s, lee, entre, lista);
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

// Complex indexes

void KeyBuscaIC(ZCPeticion& peticion, const QByteArray& clave)
{
    const BusquedaCompleja b(peticion, 0);
    QByteArray hallada;
    const quint32 n = Busca(peticion, 1, b.indice, clave, hallada);
    peticion.Responde(n, hallada);
}

void KeyBuscaLeeFichaIC(ZCPeticion& peticion, const QByteArray& clave)
{
    BusquedaCompleja b(peticion, 0);
    QByteArray hallada;
    RespondeFicha(peticion, b.lectura, *peticion.servidor.instancias.GetTabla(b.complejo.buscada),
                  Busca(peticion, 1, b.indice, clave, hallada));
}

void KeyBuscaLockLeeFichaIC(ZCPeticion& peticion, const QByteArray& clave)
{
    const ZCMapObjeto* buscada = BusquedaCompleja::AlDia(peticion, 1).buscada;
    RespondeBloqueada(peticion, *peticion.servidor.instancias.GetTabla(buscada),
                      [&] { return BusquedaCompleja(peticion, 1).indice.BusKeyCual(clIgual, clave); });
}

void KeyBuscaEntreLimitesIC(ZCPeticion& peticion, const DosLimites& limites)
{
    const BusquedaCompleja b(peticion, 0);
    ZCTabladir lista;
    b.indice.BusTdLimites(limites.desde, limites.hasta, lista);
    peticion.Responde(lista);
}

void KeyBuscaPorPalabrasIC(ZCPeticion& peticion, const QString& texto)
{
    const BusquedaCompleja b(peticion, 0);
    ZCTabladir lista;
    b.indice.BusTdPalabras(texto, peticion.SiNo(1), lista);
    peticion.Responde(lista);
}

void KeyBuscaPorTrozosIC(ZCPeticion& peticion, const QString& texto)
{
    const BusquedaCompleja b(peticion, 0);
    ZCTabladir lista;
    b.indice.BusTdPalabras(texto, true, lista);
    peticion.Responde(lista);
}

void UtilRegenIndiceComplejo(ZCPeticion& peticion)
{
    ZCIndicesComplejos& complejos = peticion.servidor.complejos;
    int dicho = -1;
    complejos.Regenera(complejos.Busca(peticion.sesion->instancia, ZCIdentificadorPrimario(peticion.Parametro(0))),
                       [&](int porCiento) {
                           if (porCiento != dicho)
                               peticion.Progreso(dicho = porCiento, QStringLiteral("0"));
                       });
}
