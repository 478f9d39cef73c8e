#pragma once

#include "core/records/ZCKeyArray.h"
#include "server/ZCPeticion.h"

// Searches in the tables of a data session, and most of them in its complex indexes, too.

/// Two keys or values of the same length.
struct DosLimites
{
    QByteArray desde;
    QByteArray hasta;
};
void LeeValor(ZCPeticion&, DosLimites&);

void KeyBusca(ZCPeticion&, const QByteArray& clave);
void KeyBuscaLeeFicha(ZCPeticion&, const QByteArray& clave);
void KeyBuscaLockLeeFicha(ZCPeticion&, const QByteArray& clave);
void KeyBuscaMultiFicha(ZCPeticion&, const ZCKeyArray&);
void KeyBuscaMultiLeeFicha(ZCPeticion&, const ZCKeyArray&);
void KeyBuscaEntreLimites(ZCPeticion&, const DosLimites&);
void KeyBuscaTkEntreLimites(ZCPeticion&, const DosLimites&);
void KeyBuscaPorPalabras(ZCPeticion&, const QString& texto);
void KeyBuscaPorTrozos(ZCPeticion&, const QString& texto);
void BuscaAll(ZCPeticion&);
void BuscaCampoIgual(ZCPeticion&, const QByteArray& valor);
void BuscaCampoLimites(ZCPeticion&, const DosLimites&);

void UtilRegenIndiceComplejo(ZCPeticion&);
