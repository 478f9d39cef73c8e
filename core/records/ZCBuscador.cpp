/*
 * Finds and reads the records of one table, by key through an index or by going over all that is
 * stored. Indice joins the layout of an index with the entries that the store provides, and the
 * searches by key ask the ZCBuscadorIndice it returns. A number found that way goes to Lee, which
 * fetches the record and makes it count as unmodified. BusAll and the searches by field use no
 * index and go through RecorreAlmacenados.
 */
#include "core/records/ZCBuscador.h"

#include "core/records/ZCKeyArray.h"
#include "core/values/ErroresZatp.h"

#include <cstring>

ZCBuscadorIndice ZCBuscador::Indice(int k) const
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    const ZCDisenoIndice* indice = diseno->BuscaIndice(k);
    // This pointer to the index shares ownership of the whole table layout, so the index stays
    // valid for the searcher even if the cache drops the layout meanwhile.
    return indice ? ZCBuscadorIndice(ZCBuscadorIndice::Diseno(diseno, indice), GetEntradas(k)) : ZCBuscadorIndice();
}

ZCBuscadorIndice ZCBuscador::Indice(const ZCIdentificadorPrimario& indice) const
{
    return Indice(GetDiseno()->PosicionIndice(indice));
}

bool ZCBuscador::BusLeeCual(EPosicionClave posicion, const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                            ZCRegistro& registro) const
{
    return Lee(Indice(indice).BusKeyCual(posicion, clave), registro);
}

bool ZCBuscador::LeerRegistro(ZCRegistro& registro) const { return Lee(registro.GetDir(), registro); }

bool ZCBuscador::Lee(zdir n, ZCRegistro& registro) const
{
    // Number 0 is how a search by key says that it found nothing, so it ends in the same error as
    // a record that is not stored.
    if (!n || !LeeAlmacenado(n, registro))
        return registro.Falla(ErrorZatp::errorFichaInexistente);
    PonEnCurso(registro);
    registro.IgualaBuffers();
    return true;
}

bool ZCBuscador::BusKeyMulti(const ZCIdentificadorPrimario& indice, const ZCKeyArray& claves, ZCTabladir& lista,
                             ZCKeyArray* faltan) const
{
    lista.LiberarAllBloques();
    const ZCBuscadorIndice buscador = Indice(indice);
    // An unknown index answers false even for an empty list of keys; with a known one an empty
    // list gives true.
    bool todas = buscador.IsValid();
    for (unsigned int i = 0; i < claves.count(); ++i) {
        if (const zdir n = buscador.BusKeyCual(clIgual, claves.at(i))) {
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
    // A signed number that nobody has filled in counts as 0; an empty link is none.
    const bool conSigno = campo->tipo == tcNumerico && campo->signo && campo->enlace == cpNinguno;
    const QByteArray nada(campo->longitud, '\0');
    const QByteArray cero = conSigno ? QByteArray(1, '\x80').leftJustified(campo->longitud, '\0') : nada;
    QByteArray minimo = desde.leftJustified(campo->longitud, '\0', true);
    QByteArray maximo = hasta.leftJustified(campo->longitud, '\0', true);
    // An empty upper limit means 0. The lower one becomes 0 only along with it; under a higher
    // upper limit an empty lower one stays below all negative numbers.
    if (conSigno && maximo == nada) {
        maximo = cero;
        if (minimo == nada)
            minimo = cero;
    }
    RecorreAlmacenados([&](zdir dir, const QByteArray& bytes) {
        // Bytes of another length do not fit this layout, and reading at the field's position
        // could run past their end.
        if (bytes.size() != diseno->Longitud())
            return;
        const char* valor = bytes.constData() + campo->posicion;
        if (conSigno && !std::memcmp(valor, nada.constData(), n))
            valor = cero.constData();
        if (std::memcmp(valor, minimo.constData(), n) >= 0 && std::memcmp(valor, maximo.constData(), n) <= 0)
            lista.Add(dir);
    });
    return true;
}
