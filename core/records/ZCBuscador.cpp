#include "core/records/ZCBuscador.h"

#include "core/kinds/Indice.h"
#include "core/records/Claves.h"
#include "core/records/ZCKeyArray.h"

#include <cstring>

namespace {

constexpr quint16 kInexistente = 22;

/// False for a key that is longer than those of its index.
bool Completa(QByteArray& clave, int longitud, char relleno = '\0')
{
    if (clave.size() > longitud)
        return false;
    clave = clave.leftJustified(longitud, relleno);
    return true;
}

} // namespace

zdir ZCBuscador::BusKeyCual(EPosicionClave posicion, const ZCIdentificadorPrimario& id, const QByteArray& clave,
                            QByteArray* hallada) const
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    const int k = diseno->PosicionIndice(id);
    const ZCIndiceOrdenado* entradas = k < 0 || posicion < clIgual || posicion > clUltima ? nullptr : GetEntradas(k);
    QByteArray entera = clave;
    return entradas && Completa(entera, diseno->BuscaIndice(k)->longitud) ? entradas->Busca(posicion, entera, hallada)
                                                                          : 0;
}

bool ZCBuscador::BusLeeCual(EPosicionClave posicion, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                            ZCRegistro& registro) const
{
    const zdir n = BusKeyCual(posicion, indice, clave);
    if (n && LeeAlmacenado(n, registro)) {
        registro.IgualaBuffers();
        return true;
    }
    registro.SetError(kInexistente);
    return false;
}

bool ZCBuscador::LeerRegistro(ZCRegistro& registro) const
{
    if (registro.GetDir() && LeeAlmacenado(registro.GetDir(), registro)) {
        registro.IgualaBuffers();
        return true;
    }
    registro.SetError(kInexistente);
    return false;
}

bool ZCBuscador::Recorre(const ZCIdentificadorPrimario& id, QByteArray desde, QByteArray hasta,
                         const std::function<bool(const char* clave, zdir n)>& f) const
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    const int k = diseno->PosicionIndice(id);
    const ZCIndiceOrdenado* entradas = k < 0 ? nullptr : GetEntradas(k);
    if (!entradas)
        return false;
    const int longitud = diseno->BuscaIndice(k)->longitud;
    if (Completa(desde, longitud) && Completa(hasta, longitud))
        entradas->Recorre(desde, hasta, f);
    return true;
}

bool ZCBuscador::BusTdLimites(const ZCIdentificadorPrimario& indice, const QByteArray& desde, const QByteArray& hasta,
                              ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    return Recorre(indice, desde, hasta, [&lista](const char*, zdir n) {
        lista.Add(n);
        return true;
    });
}

bool ZCBuscador::BusTkLimites(const ZCIdentificadorPrimario& indice, const QByteArray& desde, const QByteArray& hasta,
                              ZCKeydirArray& claves) const
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    const ZCDisenoIndice* k = diseno->BuscaIndice(indice);
    claves = k ? ZCKeydirArray(k->tipo, k->longitud) : ZCKeydirArray();
    return Recorre(indice, desde, hasta, [&claves](const char* clave, zdir n) {
        claves.Add(clave, n);
        return true;
    });
}

QByteArray ZCBuscador::FinDeParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte) const
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    const ZCDisenoIndice* k = diseno->BuscaIndice(indice);
    return k ? parte.leftJustified(k->longitud, '\xFF') : parte;
}

bool ZCBuscador::BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista) const
{
    return BusTdLimites(indice, parte, FinDeParte(indice, parte), lista);
}

bool ZCBuscador::BusTkParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCKeydirArray& claves) const
{
    return BusTkLimites(indice, parte, FinDeParte(indice, parte), claves);
}

bool ZCBuscador::HayParte(int k, const QByteArray& parte) const
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    bool hay = false;
    if (const ZCDisenoIndice* indice = diseno->BuscaIndice(k))
        Recorre(indice->id, parte, FinDeParte(indice->id, parte), [&hay](const char*, zdir) {
            hay = true;
            return false;
        });
    return hay;
}

bool ZCBuscador::BuscaPalabras(const ZCIdentificadorPrimario& id, EMITipoIndice tipo, const QString& texto, bool todas,
                               ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    const ZCDisenoIndice* indice = diseno->BuscaIndice(id);
    if (!indice || indice->tipo != tipo)
        return false;
    bool primera = true;
    for (const QByteArray& palabra : PalabrasParaIndexar(*indice, texto)) {
        ZCTabladir suyos;
        BusTdParte(id, palabra, suyos);
        if (primera)
            lista.Anadir(suyos, false);
        else if (todas)
            lista.Cruzar(suyos);
        else
            lista.Anadir(suyos, false);
        if (todas && !lista.count())
            break;
        primera = false;
    }
    return lista.count();
}

bool ZCBuscador::BusTdPalabras(const ZCIdentificadorPrimario& indice, const QString& texto, bool todas,
                               ZCTabladir& lista) const
{
    return BuscaPalabras(indice, tiPalabras, texto, todas, lista);
}

bool ZCBuscador::BusTdTrozosPalabras(const ZCIdentificadorPrimario& indice, const QString& texto,
                                     ZCTabladir& lista) const
{
    return BuscaPalabras(indice, tiTrozosDePalabras, texto, true, lista);
}

bool ZCBuscador::BusKeyMulti(const ZCIdentificadorPrimario& indice, const ZCKeyArray& claves, ZCTabladir& lista,
                             ZCKeyArray* faltan) const
{
    lista.LiberarAllBloques();
    bool todas = GetDiseno()->BuscaIndice(indice);
    for (unsigned int i = 0; i < claves.count(); ++i) {
        if (const zdir n = BusKeyCual(clIgual, indice, claves.at(i))) {
            lista.Add(n);
            continue;
        }
        todas = false;
        if (faltan)
            faltan->Add(claves.at(i));
    }
    return todas;
}

bool ZCBuscador::BusAll(ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    RecorreAlmacenados([&lista](zdir n, const QByteArray&) { lista.Add(n); });
    return true;
}

bool ZCBuscador::BusCampoIgual(const ZCIdentificadorPrimario& campo, const QByteArray& valor, ZCTabladir& lista) const
{
    return BusCampoLimites(campo, valor, valor, lista);
}

bool ZCBuscador::BusCampoLimites(const ZCIdentificadorPrimario& id, const QByteArray& desde, const QByteArray& hasta,
                                 ZCTabladir& lista) const
{
    lista.LiberarAllBloques();
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    const ZCDisenoTabla::Campo* campo = diseno->BuscaCampo(diseno->PosicionCampo(id));
    if (!campo)
        return false;
    const size_t n = size_t(campo->longitud);
    const QByteArray minimo = desde.leftJustified(campo->longitud, '\0', true);
    const QByteArray maximo = hasta.leftJustified(campo->longitud, '\0', true);
    RecorreAlmacenados([&](zdir dir, const QByteArray& bytes) {
        const char* valor = bytes.constData() + campo->posicion;
        if (bytes.size() == diseno->Longitud() && std::memcmp(valor, minimo.constData(), n) >= 0 &&
            std::memcmp(valor, maximo.constData(), n) <= 0)
            lista.Add(dir);
    });
    return true;
}
