#pragma once

#include "core/model/emi.h"
#include "core/records/Totales.h"
#include "core/values/ZCIdentificadorRef.h"

class ZCContenedorMapObjetos;
class ZCMapCaja;

/// The next version of boxes, seen from the loaded one. The paths of formulas lead through the loaded boxes, whoever
/// follows them. So who wants to know what changes asks what the loaded version reads, and here whether each of these
/// things is still the same. For one thread.
class VersionSiguiente
{
public:
    /// By identifier. Loaded boxes that are not among them stay as they are.
    using Cajas = QMap<QString, const ZCMapCaja*>;
    explicit VersionSiguiente(const Cajas& cajas) : m_cajas(cajas) {}

    /// What a loaded object has become: by its mark, or else by its name. Null when it has gone.
    const ZCMapObjeto* GetSucesor(const ZCMapObjeto* cargado) const;
    /// For who knows better what a table or field has become, and says so before he asks.
    void SetSucesor(const ZCMapObjeto* cargado, const ZCMapObjeto* siguiente) { m_sucesores[cargado] = siguiente; }
    /// An object of the next version.
    const ZCMapObjeto* GetObjeto(EMITipoMapObjeto, const ZCIdentificadorRef&) const;

    /// Whether the formula that takes the place of a loaded one, over records of the table, still gives the same: it
    /// says so, and so does all that it reads. A computed field that is stored from now on keeps what it gave.
    bool EsLaMisma(const ZCMapObjeto* tabla, const ZCFormula& cargada, const ZCFormula& siguiente) const;

    /// Whether a field is stored in the same way. A link follows its code or key, which may change in another box.
    bool TieneLaMismaForma(const ZCMapObjeto* cargado, const ZCMapObjeto* siguiente) const;
    /// Whether a link of the next version finds the same masters as the loaded one. Keys may be stored in another way.
    bool DaElMismoMaestro(const ZCMapObjeto* cargado, const ZCMapObjeto* siguiente) const;
    /// What the records of a table of the next version add to their masters, or set there.
    QVector<Sumando> GetSumandos(const ZCMapObjeto* siguiente, EMIModoComponenteActualizacion = actAcumular) const;
    /// What tables that only the next version has will add to a total of it.
    QVector<Sumando> GetSumandosDeNuevas(const ZCMapObjeto* total) const;
    /// Whether these sums of the next version are those of the loaded one.
    bool SonLosMismos(const QVector<Sumando>& cargados, QVector<Sumando> siguientes) const;
    /// Whether a table begins to add to a total. It takes the place of those that go: who replaces a table has copied
    /// its records before.
    bool EmpiezaOtra(const QVector<Sumando>& cargados, const QVector<Sumando>& siguientes) const;

    /// A stored field that is made of something else, or of more or less.
    struct Total
    {
        const ZCMapObjeto* antes; ///< null for a new one, and for one that was computed
        const ZCMapObjeto* ahora;
        QVector<Sumando> sumaba, suma;      ///< either may be empty
        QVector<const ZCMapObjeto*> tablas; ///< the loaded ones whose records add to it, in either version
        QVector<Sumando> quedan;            ///< of tables that go: what they have added stays in it
    };
    /// Of all loaded data boxes, since the one may add up what the other one computes. What only one version has does
    /// not count, tables nor totals. But a new table takes over from those that do not add any more. Nor do absolute
    /// updates count, as nobody knows who came last.
    QVector<Total> GetTotalesQueCambian() const;

private:
    const ZCMapCaja* GetCaja(const QString& id) const;
    const ZCMapObjeto* BuscaSucesor(const ZCMapObjeto*) const;
    const ZCMapObjeto* BuscaPorMarca(const ZCContenedorMapObjetos&, EMITipoMapObjeto, const QString& marca) const;
    /// Only that it says so, whatever becomes of what it reads.
    bool DiceLoMismo(const ZCMapObjeto* tabla, const ZCFormula& cargada, const ZCFormula& siguiente) const;
    bool SigueIgual(const ZCMapObjeto* leido) const;
    /// Whether an index leads to the same records. Its keys may be longer.
    bool HallaLasMismas(const ZCMapObjeto* cargado, const ZCMapObjeto* siguiente) const;
    bool EsElMismo(const Sumando& cargado, const Sumando& siguiente) const;

    const Cajas m_cajas;
    mutable QHash<const ZCMapObjeto*, const ZCMapObjeto*> m_sucesores;
    mutable QHash<const ZCMapObjeto*, bool> m_iguales, m_maestros; ///< what SigueIgual and DaElMismoMaestro have found
    mutable QHash<QPair<const ZCContenedorMapObjetos*, int>, QHash<QString, const ZCMapObjeto*>> m_marcas;
};
