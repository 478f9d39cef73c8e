#pragma once

#include "core/values/ZCDecimal.h"

#include <QMap>
#include <QSet>

class ZCRegistro;

/// Whether a field that adds up what other records give it can hold its sum with one more value. A field without
/// negative numbers takes any that makes it smaller: it stays at its least.
bool CabeEnTotal(const ZCRegistro& maestro, int i, const ZCDecimal& valor);

/// The numeric totals of one master while records take from them and give to them. Only what comes out in the end has
/// to fit its field: a tank from which somebody first takes more than there is has lost nothing once the rest is back.
class SumasDeMaestro
{
public:
    /// Adds what a record gives, or, `deshacer`, takes away what it gave.
    void Acumula(ZCRegistro& maestro, int i, const ZCDecimal& valor, bool deshacer);
    /// The total that has no room for what it was given; -1 when there is none.
    int BuscaSinSitio(const ZCRegistro& maestro) const;

    /// Fields that are set rather than added to stay: who follows his master's new code brings no news.
    bool solas = false;
    /// Such fields that hold no longer what the record gave before its master got a new code.
    QSet<int> deOtros{};

private:
    struct Suma
    {
        ZCDecimal valor;   ///< as if the field had room for any number
        ZCDecimal escrita; ///< what the field has of it
        ZCDecimal dado;
    };
    QMap<int, Suma> m_sumas; ///< by field
};
