#pragma once

#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QCoreApplication>
#include <QList>
#include <QMap>
#include <QPointer>
#include <QVector>

#include <functional>
#include <map>
#include <memory>

class ZCFicha;
class ZCMapObjeto;
class ZCPVControlFormulario;

/// The records that extend the one of a form: masters behind a link, what a process delivers, and records of extension
/// tables, which share its code. They are written and deleted with it, as the form object says. Each page has its own.
class ExtensionesFicha
{
    Q_DECLARE_TR_FUNCTIONS(ZCPVControlFormulario)
public:
    /// What is done to a record, as a form object numbers it.
    enum Operacion { Alta = 0, Baja = 1, Modificacion = 2 };
    /// Does it to a record, in the transaction in which all is written; `siFalla` is the title of what is told then.
    using Escritor =
        std::function<bool(ZCFicha&, const QString& siFalla, const std::function<bool(unsigned int trn)>& escribe)>;

    explicit ExtensionesFicha(ZCPVControlFormulario&);
    ~ExtensionesFicha();

    void Inicia();
    /// Runs the processes anew, for another main record.
    void Renueva();
    /// Reads the others anew: who reads or writes the main record forgets them.
    void Lee();
    /// Those that another view has written for the first time, unless somebody has typed here, too. Whether there are
    /// any.
    bool TomaNuevas();
    /// What was typed.
    void Descarta();
    /// Somebody has deleted this one: what the form shows of it counts as a new record that is being filled in.
    void DaPorNueva(ZCFicha&);

    /// Null without one.
    ZCFicha* GetFicha(const ZCMapObjeto* extension) const;
    ZCFicha* GetFichaDeTabla(const ZCIdentificadorRef& tabla);
    /// Of extension tables.
    QList<ZCFicha*> GetDeTablas() const;
    /// All that its controls and pages can show beside the form's own.
    QList<ZCFicha*> GetSuyas() const;
    /// With those of its pages, but for the main record.
    QList<ZCFicha*> GetTodas() const;
    /// Those that are to be written with the main record, as it is now or while that is done to it.
    QList<ZCFicha*> GetPorEscribir() const;
    QList<ZCFicha*> GetPorEscribir(Operacion) const;
    /// Whether what is typed in a record would be stored with the main one now. A new one that a process delivers can
    /// be written all the same: formulas and handlers may read it.
    bool PuedeTeclearse(const ZCFicha&) const;

    /// Writes or deletes all of them, some before the main record and the others after it. False when one is refused.
    bool Escribe(Operacion, const Escritor&, const std::function<bool()>& principal);
    bool Elimina(const Escritor&, const std::function<bool()>& principal);
    /// One by itself.
    bool Escribe(ZCFicha&, const Escritor&, const ZCIdentificadorPrimario& enlace = {});
    /// One that is gone by then counts as deleted. `siSobra`: it stays when others need it.
    static bool Elimina(ZCFicha&, const Escritor&, bool siSobra = false);

    static bool EsNueva(const ZCFicha&);
    /// Gives a record of an extension table the code of the one that it extends, with its parents. False when it
    /// extends another table. What people have typed in it stays, also where initial contents read the code.
    static bool PonCodigo(ZCFicha& principal, ZCFicha& extension);
    /// It differs from how it was read or began, and is not empty. The code that it shares with the main record does
    /// not count.
    static bool SeHaEscrito(ZCFicha&);

private:
    /// A record that the form holds beside its own.
    struct Suya
    {
        ZCFicha* ficha;
        const ZCMapObjeto* extension;   ///< of the form; null for that of an extension table
        ZCIdentificadorPrimario enlace; ///< the field of the main record that leads to it; empty for that of a process
    };

    std::unique_ptr<ZCFicha> Ejecuta(const ZCMapObjeto* extension) const;
    void Atiende(const ZCIdentificadorPrimario& id, ZCFicha*);
    QVector<Suya> GetLista() const;
    /// It is written with the main record.
    static bool SeGuarda(const Suya&, Operacion);
    /// The same, and there is something to write.
    static bool HayQueEscribir(const Suya&, Operacion);
    /// Whether one of its pages or the form has it, and may write it.
    bool PuedeTeclearse(const ZCFicha&, Operacion, bool& hallada) const;
    // Those that go before the main record, or the others. One of an extension table has its code from that: it waits
    // while there is none yet.
    bool EscribeParte(Operacion, bool antes, bool sinCodigo, const Escritor&);
    bool EliminaParte(bool antes, const Escritor&);

    ZCPVControlFormulario& m_formulario;
    std::map<ZCIdentificadorPrimario, std::unique_ptr<ZCFicha>> m_deProceso;
    QMap<ZCIdentificadorRef, ZCIdentificadorPrimario> m_deTabla; ///< fields that lead to those of extension tables
};
