#pragma once

#include "core/values/ZCIdentificadorPrimario.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QCoreApplication>
#include <QList>
#include <QMap>
#include <QPointer>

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

    /// Null without one.
    ZCFicha* GetFicha(const ZCMapObjeto* extension) const;
    ZCFicha* GetFichaDeTabla(const ZCIdentificadorRef& tabla);
    /// Of extension tables.
    QList<ZCFicha*> GetDeTablas() const;
    QList<ZCFicha*> GetSuyas() const;
    /// With those of its pages.
    QList<ZCFicha*> GetTodas() const;
    /// Those that are to be written with the main record, as it is now or while that is done to it.
    QList<ZCFicha*> GetPorEscribir() const;
    QList<ZCFicha*> GetPorEscribir(Operacion) const;

    /// Writes or deletes all of them, some before the main record and the others after it. False when one is refused.
    bool Escribe(Operacion, const Escritor&, const std::function<bool()>& principal);
    bool Elimina(const Escritor&, const std::function<bool()>& principal);
    /// One by itself.
    bool Escribe(ZCFicha&, const Escritor&, const ZCIdentificadorPrimario& enlace = {});
    static bool Elimina(ZCFicha&, const Escritor&);

    static bool EsNueva(const ZCFicha&);

private:
    std::unique_ptr<ZCFicha> Ejecuta(const ZCMapObjeto* extension) const;
    void Atiende(const ZCIdentificadorPrimario& id, ZCFicha*);
    /// Null when there is nothing to write.
    ZCFicha* PorEscribir(const ZCMapObjeto* extension, Operacion) const;
    // Those that go before the main record, or the others.
    bool EscribeParte(Operacion, bool antes, const Escritor&);
    bool EliminaParte(bool antes, const Escritor&);

    ZCPVControlFormulario& m_formulario;
    std::map<ZCIdentificadorPrimario, std::unique_ptr<ZCFicha>> m_deProceso;
    QMap<ZCIdentificadorRef, QPointer<ZCFicha>> m_deTabla; ///< they belong to the main record
};
