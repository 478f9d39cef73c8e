#pragma once

#include "core/kinds/ComponenteActualizacion.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/values/ZCDato.h"

#include <QMap>
#include <QSet>

#include <functional>

class ZCRegistro;

/// What the records of a table add to a field of their master, or set in it.
struct Sumando
{
    const ZCMapObjeto* tabla;
    const ZCMapObjeto* enlace;     ///< the field that leads to the master
    const ZCMapObjeto* componente; ///< of the update: condition and value
    const ZCMapObjeto* total;
};
/// `busca` finds the tables that links lead to; without it they are the loaded ones.
QVector<Sumando> GetSumandos(const ZCMapObjeto* tabla,
                             const std::function<const ZCMapObjeto*(const ZCIdentificadorRef&)>& busca = {},
                             EMIModoComponenteActualizacion modo = actAcumular);
/// Whether it follows from one of these fields.
bool LeeAlguno(const Sumando&, const QSet<const ZCMapObjeto*>& campos);

/// What a total takes of a value: a number with the decimals that the field has, so that taking it back leaves what was
/// there before, or whole days or seconds.
ZCDecimal GetAporte(const ZCDisenoTabla::Campo& total, const ZCDecimal& valor);
/// Adds that much to what the field holds; false for a type that nothing can be added to.
bool SumaAporte(const ZCDisenoTabla::Campo& total, ZCDato& valor, const ZCDecimal& aporte);
/// What a total is to be that somebody has changed while another one made `despues` of `antes`.
ZCDato SumaEncima(const ZCDato& total, const ZCDato& antes, const ZCDato& despues);

/// Whether a field that adds up what other records give it can hold its sum with one more value. A field without
/// negative numbers takes any that makes it smaller: it stays at its least.
bool CabeEnTotal(const ZCRegistro& maestro, int i, const ZCDecimal& valor);
/// The same for the whole of a sum.
bool CabeEnTotal(const ZCDisenoTabla::Campo& total, const ZCDecimal& suma);

/// The numeric totals of one master while records take from them and give to them. Only what comes out in the end has
/// to fit its field: a tank from which somebody first takes more than there is has lost nothing once the rest is back.
class SumasDeMaestro
{
public:
    /// Adds what a record gives, or, `deshacer`, takes away what it gave.
    void Acumula(ZCRegistro& maestro, int i, const ZCDecimal& valor, bool deshacer);
    /// The total that has no room for what it was given; -1 when there is none.
    int BuscaSinSitio(const ZCRegistro& maestro) const;

    /// Fields that a new master brings with it: they take nothing from those that named it before.
    QSet<int> traidos{};

private:
    struct Suma
    {
        ZCDecimal valor;   ///< as if the field had room for any number
        ZCDecimal escrita; ///< what the field has of it
        ZCDecimal dado;
    };
    QMap<int, Suma> m_sumas; ///< by field
};
