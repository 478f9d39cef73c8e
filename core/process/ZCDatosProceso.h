#pragma once

#include "core/records/ZCTabladir.h"

#include <QList>

#include <functional>

class ZCCalculador;
class ZCDato;
class ZCFicha;
class ZCFichaEnlaces;
class ZCIdentificadorRef;
class ZCMapObjeto;
class ZCProcesador;
class ZCProcesadorFicha;
class ZCProcesadorLista;
class ZCZatpBlockingSocket;
class ZCZintraRootObjectForScript;

/// Has a record hold the bytes of another one, as if it had been read. False without bytes.
bool PonLeida(ZCFicha&, zdir n, const QByteArray& bytes);

/// The innermost run that is at work on this thread; null outside of any.
ZCProcesador* GetRunDelHilo();

/// Where the processors of a run find their data: a client's session, the server, the world of a test. It outlives
/// them. What it makes is the caller's.
class ZCDatosProceso
{
public:
    virtual ~ZCDatosProceso() = default;

    /// Null when the table is out of reach.
    virtual ZCFichaEnlaces* NuevaFicha(const ZCIdentificadorRef& tabla) = 0;
    /// Of formulas that work on no record.
    virtual ZCCalculador* NuevoCalculador(const ZCMapObjeto* principal) = 0;

    // The processors of this side. They own the record.
    virtual ZCProcesadorFicha* EnFicha(ZCFichaEnlaces*);
    virtual ZCProcesadorLista* EnLista(ZCFichaEnlaces*);
    virtual ZCProcesador* SinOrigen(const ZCMapObjeto* principal);
    virtual ZCZintraRootObjectForScript* RaizDeScript(ZCProcesador*) = 0;

    /// The records of an index, also a complex one, whose keys begin with the values, or that hold their words. False
    /// when the index is out of reach; a search that fails finds nothing.
    virtual bool Busca(const ZCMapObjeto* indice, const QList<ZCDato>& valores, ZCTabladir&) = 0;
    /// Takes the bytes of records that were asked for, in their order. What does not exist is empty.
    using Recogida = std::function<bool(QVector<QByteArray>&)>;
    /// Asks for many records, by their numbers in ascending order, for who walks through them once. They come while he
    /// does something else, and are taken once. Null where reading them one by one is better.
    virtual Recogida PideDePaso(const ZCMapObjeto* /*tabla*/, const QVector<quint32>& /*numeros*/) { return {}; }
    /// Records that will be read soon.
    virtual void Prepara(const ZCMapObjeto* /*tabla*/, const QVector<quint32>& /*numeros*/) {}
    /// From here on records are read as they are now, also those that are kept.
    virtual void Refresca() {}
    /// Hands a global basket over and keeps what becomes of it. Reading announces nothing. False without the basket.
    virtual bool UsaCesta(const ZCIdentificadorRef& cesta, const std::function<void(ZCTabladir&)>&) = 0;
    /// -1 is a plain variable. On the server it belongs to the transaction, as a record does: the transaction holds it,
    /// and takes the value back when it is undone. A client has 0 for it.
    virtual bool EscribeVariable(unsigned int trn, const ZCIdentificadorRef& variable, int indice,
                                 const ZCDato& valor) = 0;
    /// For a client, where others count in the same plain variable: writes what `calcula` makes of what it holds, and
    /// who has been slower counts on from what they have written. False when it has written nothing.
    virtual bool CuentaEnVariable(const ZCIdentificadorRef& /*variable*/, const std::function<ZCDato()>& /*calcula*/)
    {
        return false;
    }
    /// For a client, whose run has been undone: the variable gets back what it held, if it still holds what the run has
    /// written.
    virtual void ReponVariable(const ZCIdentificadorRef& /*variable*/, int /*indice*/, const ZCDato& /*escrito*/,
                               const ZCDato& /*antes*/)
    {
    }

    /// 0 when it is refused.
    virtual unsigned int IniciaTransaccion(const QString& titulo) = 0;
    /// Whether its end stores anything. Asked before.
    virtual bool HaEscrito(unsigned int trn) const = 0;
    virtual bool FinalizaTransaccion(unsigned int trn) = 0;
    virtual bool AbortaTransaccion(unsigned int trn) = 0;
    /// The transaction to which all of this belongs; 0 when processes begin their own.
    virtual unsigned int GetTransaccionFija() const { return 0; }

    /// Why a record was refused, for whoever works with it; by the code that it has got.
    virtual QString GetMotivo(ZCFicha&, quint16 codigo);

    virtual bool EsServidor() const { return false; }
    /// ZCProcesador::PuedeSalir
    virtual bool PuedeSalir(const QString& /*ruta*/) const { return true; }
    /// The link of somebody who waits for the runs; null without one.
    virtual ZCZatpBlockingSocket* GetEspera() const { return nullptr; }

    /// While it lives, all that this thread computes works on these, also what no run asks for: totals, conditions of
    /// indexes, first contents. They live one inside the other.
    class EnHilo
    {
    public:
        explicit EnHilo(ZCDatosProceso&);
        ~EnHilo();
        EnHilo(const EnHilo&) = delete;
        EnHilo& operator=(const EnHilo&) = delete;

    private:
        ZCDatosProceso* const m_fuera;
    };
    /// The innermost; null on a client, where there is one session for all.
    static ZCDatosProceso* DelHilo();
};
