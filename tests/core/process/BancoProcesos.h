/*
 * MundoProcesos stands at the centre: it makes tables on first use, counts transactions and hands
 * out records, calculators and script roots that refer back to it, so it must outlive them. A
 * write starts in a FichaMundo method, goes through its Escribe to MundoProcesos::Opera, which
 * checks the transaction and asks alOperar, and only then reaches the table. Inicia copies the
 * tables and Deshace puts the copies back. The functions at the end build the map objects for such
 * tables.
 */
#pragma once

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesadorDatosFicha.h"
#include "core/process/ZCProcesadorDatosLista.h"
#include "core/process/ZCProcesadorDatosSinOrigen.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/Claves.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCTablaMemoria.h"
#include "core/script/ZCZintraRootObjectForScript.h"
#include "core/store/ZCMapEstibador.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <map>

// Everything that processes need, in memory: the tables of a box, one transaction at a time that can be undone, locks
// and failures on demand, and a processor for each origin. For tests and benchmarks, which only include this file.

class FichaMundo;

class MundoProcesos : public ZCDatosProceso
{
public:
    class Tabla : public ZCTablaMemoria
    {
    public:
        Tabla(MundoProcesos& mundo, const ZCMapObjeto* tabla) : ZCTablaMemoria(tabla), m_mundo(mundo) {}

        using Registros = std::vector<std::unique_ptr<ZCRegistro>>;
        // The record with number n goes to position n - 1, and a null pointer marks a number
        // without a record, so that Repon can give each record its old number back.
        Registros Copia() const
        {
            Registros copia;
            for (zdir n = 1; n <= GetNumeroRegistros(); ++n)
                copia.push_back(GetRegistro(n) ? std::make_unique<ZCRegistro>(*GetRegistro(n)) : nullptr);
            return copia;
        }
        // Stores the copy in order into the emptied table. A gap is filled with an empty record
        // that is removed at once: with record 1, a gap and record 3, the filler takes the place
        // of 2 before the third is stored. The indices are rebuilt last, when all records are in
        // place.
        void Repon(const Registros& copia)
        {
            DeleteAllRegistros();
            for (const auto& registro : copia) {
                ZCRegistro vacio(GetTabla());
                const zdir n = AlmacenaNuevo(registro ? *registro : vacio);
                if (!registro)
                    Elimina(n);
            }
            RegeneraIndices();
        }

    protected:
        // Writing a record asks for triggers; these do nothing and agree, so no trigger process
        // runs during a write.
        std::unique_ptr<Disparador> CreaDisparador(unsigned int) override
        {
            struct SinTriggers : Disparador
            {
                bool Ejecuta(const ZCMapObjeto*, ZCRegistro*) override { return true; }
            };
            return std::make_unique<SinTriggers>();
        }
        std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) override;

    private:
        MundoProcesos& m_mundo;
    };

    Tabla& GetTabla(const ZCMapObjeto* tabla)
    {
        // Tables are found by the address of their map object, not by identifier. A reference into
        // a std::map stays valid when others are added, so NuevaTabla may itself ask for further
        // tables.
        auto& t = m_tablas[tabla];
        if (!t)
            t = NuevaTabla(tabla);
        return *t;
    }
    // Override this to give the world a table with behaviour of its own; GetTabla calls it once
    // for each map object.
    virtual std::unique_ptr<Tabla> NuevaTabla(const ZCMapObjeto* tabla)
    {
        return std::make_unique<Tabla>(*this, tabla);
    }
    /// Carries out a write that has been let in.
    virtual bool Escribe(const std::function<bool()>& f) { return f(); }

    /// Asked before each operation that locks or writes: the code with which the server refuses it, or 0.
    std::function<quint16(const char* operacion, zdir n)> alOperar;
    // Set to false to make the next Finaliza fail: the tables go back to their copies, and neither
    // confirmadas nor abortadas is raised.
    bool confirma = true;
    /// Where somebody waits for the runs.
    ZCZatpBlockingSocket* entretenido = nullptr;

    // What has happened.
    int iniciadas = 0, confirmadas = 0, abortadas = 0;
    /// Operations that named a transaction that is not open.
    int perdidas = 0;
    // Baskets and global variables are not among the copies of a transaction. Deshace leaves them
    // as they are; variables are put back one at a time through ReponVariable.
    QMap<ZCIdentificadorRef, ZCTabladir> cestas;
    QMap<ZCIdentificadorRef, ZCDato> globales;

    // For the processors
    ZCFichaEnlaces* NuevaFicha(const ZCIdentificadorRef& tabla) override;
    ZCCalculador* NuevoCalculador(const ZCMapObjeto* principal) override;
    ZCZintraRootObjectForScript* RaizDeScript(ZCProcesador*) override;
    // Answers only for an index, whose parent object is the table to search. For another kind it
    // returns false and leaves the list alone.
    bool Busca(const ZCMapObjeto* indice, const QList<ZCDato>& valores, ZCTabladir& lista) override
    {
        return indice->GetTipo() == moIndice &&
               GetTabla(indice->GetObjetoPadre())
                   .BusTdParte(indice->GetIdentificador(), ClaveBuscada(indice, valores).clave, lista);
    }
    bool UsaCesta(const ZCIdentificadorRef& cesta, const std::function<void(ZCTabladir&)>& f) override
    {
        f(cestas[cesta]);
        return true;
    }
    // A negative index means the whole variable. Writing a single element is refused with false,
    // and nothing is stored.
    bool EscribeVariable(unsigned int, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor) override
    {
        if (indice < 0)
            globales[variable] = valor;
        return indice < 0;
    }
    // Puts the old value back only while the variable still holds what was written. If 3 became 5
    // and someone then wrote 8, the 8 stays.
    void ReponVariable(const ZCIdentificadorRef& variable, int, const ZCDato& escrito, const ZCDato& antes) override
    {
        if (globales.value(variable) == escrito)
            globales[variable] = antes;
    }
    unsigned int IniciaTransaccion(const QString&) override { return Inicia(); }
    bool HaEscrito(unsigned int) const override { return m_haEscrito; }
    bool FinalizaTransaccion(unsigned int trn) override { return Finaliza(trn); }
    bool AbortaTransaccion(unsigned int trn) override { return Aborta(trn); }
    ZCZatpBlockingSocket* GetEspera() const override { return entretenido; }

    // Copies the tables made so far and discards the copies of the transaction before. Numbers
    // start at 1 and grow, so that 0 can mean that none is open and an old number is recognised.
    unsigned int Inicia()
    {
        m_copias.clear();
        for (const auto& t : m_tablas)
            m_copias[t.first] = t.second->Copia();
        ++iniciadas;
        m_haEscrito = false;
        return m_abierta = ++m_ultima;
    }
    bool Finaliza(unsigned int trn)
    {
        if (trn != m_abierta || !confirma) {
            Deshace();
            return false;
        }
        ++confirmadas;
        m_abierta = 0;
        return true;
    }
    // Only the open transaction can be aborted; another number changes nothing. The counter covers
    // these calls alone, not the transactions that Opera or Finaliza undo.
    bool Aborta(unsigned int trn)
    {
        if (trn != m_abierta)
            return false;
        ++abortadas;
        Deshace();
        return true;
    }
    /// False when the operation does not take place; the end of the transaction is an exception.
    bool Opera(const char* operacion, zdir n, unsigned int trn)
    {
        // An operation under 0 or an old number is counted and dropped before alOperar hears of
        // it, so a test can check perdidas to see that nobody works on after the end.
        if (!trn || trn != m_abierta) {
            ++perdidas;
            return false;
        }
        // The code is wrapped even when it is 0, because the exception class decides which codes
        // end the transaction. If this one does, the tables are restored before the throw, so
        // whoever catches it already sees the old records.
        const ZCTransaccionException excepcion(alOperar ? alOperar(operacion, n) : quint16(0));
        if (excepcion.EstaDeshecha())
            Deshace();
        if (excepcion.GetError())
            throw excepcion;
        // Locking alone is no write. The mark is set once the operation is let in, before the
        // table has carried it out, so a write that then fails counts as well.
        m_haEscrito |= qstrcmp(operacion, "LockLeer") != 0;
        return true;
    }

private:
    void Deshace()
    {
        // The copies themselves stay until the next Inicia; what ends the transaction is the 0
        // below.
        for (const auto& copia : m_copias)
            GetTabla(copia.first).Repon(copia.second);
        m_abierta = 0;
    }

    std::map<const ZCMapObjeto*, std::unique_ptr<Tabla>> m_tablas;
    std::map<const ZCMapObjeto*, Tabla::Registros> m_copias;
    unsigned int m_ultima = 0, m_abierta = 0;
    bool m_haEscrito = false;
};

class FichaMundo : public ZCFichaEnlaces
{
public:
    FichaMundo(MundoProcesos& m, const ZCMapObjeto* tabla) : mundo(m) { CrearRegistro(tabla); }
    // Gives null when the box has no such table; otherwise the caller takes over the new object,
    // as Tabla::CreaFicha does with its unique_ptr.
    static FichaMundo* Nueva(MundoProcesos& m, const ZCIdentificadorRef& tabla)
    {
        const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, tabla);
        return objeto ? new FichaMundo(m, objeto) : nullptr;
    }

    MundoProcesos& mundo;

    ZCCalculador* NuevoCalculador() override;
    // The position is 0 because a new record has no number yet; alOperar sees that 0.
    bool Agregar(unsigned int trn) override
    {
        return Escribe("Agregar", 0, trn, [&] { return Tabla().AgregarRegistro(trn, GetRegistro()); });
    }
    bool Leer(unsigned int n) override
    {
        // The number goes into the record first, since LeerRegistro gets nothing but the record to
        // tell it what to read.
        GetRegistro()->SetDir(n);
        return Tabla().LeerRegistro(*GetRegistro());
    }
    // Calls Opera directly and not through Escribe, so any refusal of a lock leaves as an
    // exception, even one that keeps the transaction open.
    bool LockLeer(unsigned int n, unsigned int trn) override { return mundo.Opera("LockLeer", n, trn) && Leer(n); }
    bool Modificar(unsigned int trn) override
    {
        return Escribe("Modificar", GetRegistro()->GetDir(), trn,
                       [&] { return Tabla().ModificarRegistro(trn, GetRegistro()); });
    }
    bool Eliminar(unsigned int trn) override
    {
        return Escribe("Eliminar", GetRegistro()->GetDir(), trn,
                       [&] { return Tabla().BorrarRegistro(trn, GetRegistro()); });
    }
    // Announced to alOperar as "Eliminar" too, so a test cannot tell the two apart there; the
    // difference is the false passed to BorrarRegistro.
    bool EliminarSinDesactualizar(unsigned int trn) override
    {
        return Escribe("Eliminar", GetRegistro()->GetDir(), trn,
                       [&] { return Tabla().BorrarRegistro(trn, GetRegistro(), false); });
    }
    using ZCFichaEnlaces::LoadCampoObjeto;
    // Goes to the table only when the record does not hold the object yet.
    bool LoadCampoObjeto(const ZCIdentificadorPrimario& campo) override
    {
        return GetRegistro()->GetCampoObjeto(campo) || Tabla().CargaObjeto(*GetRegistro(), campo);
    }
    bool ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices) override
    {
        return Tabla().ExisteEnIndicesClaveUnica(*GetRegistro(), indices);
    }
    bool BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion) override
    {
        return Tabla().BusLeeCual(EPosicionClave(posicion), indice, Clave(indice, clave), *GetRegistro());
    }
    ZCFichaEnlaces* CrearFicha(const ZCIdentificadorRef& tabla) override { return Nueva(mundo, tabla); }
    zdir BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave,
                    QByteArray* hallada) override
    {
        return Tabla().BusKeyCual(EPosicionClave(posicion), indice, Clave(indice, clave), hallada);
    }
    bool BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista) override
    {
        return Tabla().BusTdParte(indice, parte, lista);
    }
    // Looks the keys up in the index "ID"; the numbers found and the keys that are missing come
    // back in separate lists.
    bool BuscaMultiLeeKeyCodigo(const ZCKeyArray& claves, ZCTabladir& halladas, ZCKeyArray& faltan) override
    {
        return Tabla().BusKeyMulti(ZCIdentificadorPrimario("ID"), claves, halladas, &faltan);
    }
    bool ModificarNoAsegurada() override { return false; }
    // The search fills in the number of the record, and LockLeer then reads it again under the
    // lock. If the key is not found, no lock is asked for.
    bool BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn) override
    {
        return BuscaLeeKey(indice, clave, clIgual) && LockLeer(GetRegistro()->GetDir(), trn);
    }

private:
    /// What leaves the transaction open is an answer, not an exception.
    bool Escribe(const char* operacion, zdir n, unsigned int trn, const std::function<bool()>& f)
    {
        // An error from an earlier write must not survive. A refusal that leaves the transaction
        // open becomes false with its code in the record, and the process can go on; one that has
        // undone the transaction is thrown on. False with error 0 means that the transaction was
        // not open or the table itself declined without setting a code.
        GetRegistro()->SetError(0);
        try {
            return mundo.Opera(operacion, n, trn) && mundo.Escribe(f);
        } catch (const ZCTransaccionException& excepcion) {
            if (excepcion.EstaDeshecha())
                throw;
            GetRegistro()->SetError(excepcion.GetError());
            return false;
        }
    }
    MundoProcesos::Tabla& Tabla() const { return mundo.GetTabla(GetTabla()); }
    // The pointer brings no length, so it must lead to at least GetKeylen bytes; these may include
    // zeros, which is why the size is given. A null pointer gives an empty key.
    QByteArray Clave(const ZCIdentificadorPrimario& indice, const char* clave) const
    {
        return QByteArray(clave, clave ? GetKeylen(indice) : 0);
    }
};

/// Reads fields through the links of its record, and runs functions.
class CalculadorMundo : public ZCCalculador
{
public:
    // The record may be missing: MundoProcesos::NuevoCalculador passes null, and then fields read
    // as empty values while global variables still work. When there is one, it must outlive the
    // calculator, which keeps only its address.
    CalculadorMundo(MundoProcesos& mundo, FichaMundo* ficha)
        : ZCCalculador(ficha ? ficha->GetRegistro() : nullptr), m_mundo(mundo), m_ficha(ficha)
    {
    }

    using ZCCalculador::GetCampo;
    ZCDato GetCampo(const QString& ruta) override
    {
        return m_ficha ? m_ficha->LeeParaFormula(*this, ruta, nullptr) : ZCDato();
    }
    const ZCRegistro* GetRegistro() const override { return m_ficha ? m_ficha->GetRegistro() : nullptr; }
    ZCDato GetVariableGlobal(const ZCIdentificadorRef& variable) override { return m_mundo.globales.value(variable); }
    ZCDato RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>&) override;

private:
    MundoProcesos& m_mundo;
    FichaMundo* m_ficha;
};

inline ZCCalculador* FichaMundo::NuevoCalculador() { return new CalculadorMundo(mundo, this); }
inline ZCFichaEnlaces* MundoProcesos::NuevaFicha(const ZCIdentificadorRef& tabla)
{
    return FichaMundo::Nueva(*this, tabla);
}
inline ZCCalculador* MundoProcesos::NuevoCalculador(const ZCMapObjeto*) { return new CalculadorMundo(*this, nullptr); }

inline std::unique_ptr<ZCFicha> MundoProcesos::Tabla::CreaFicha(const ZCIdentificadorRef& tabla)
{
    return std::unique_ptr<ZCFicha>(FichaMundo::Nueva(m_mundo, tabla));
}

class ProcesadorSinOrigenMundo : public ZCProcesadorDatosSinOrigen
{
public:
    explicit ProcesadorSinOrigenMundo(MundoProcesos& m, const ZCMapObjeto* principal = nullptr)
        : ZCProcesadorDatosSinOrigen(m, principal)
    {
    }
};

class ProcesadorFichaMundo : public ZCProcesadorDatosFicha
{
public:
    ProcesadorFichaMundo(MundoProcesos& m, const ZCMapObjeto* tabla)
        : ZCProcesadorDatosFicha(m, new FichaMundo(m, tabla))
    {
    }
};

class ProcesadorListaMundo : public ZCProcesadorDatosLista
{
public:
    ProcesadorListaMundo(MundoProcesos& m, const ZCMapObjeto* tabla)
        : ZCProcesadorDatosLista(m, new FichaMundo(m, tabla))
    {
    }
    /// All records of the table.
    static ProcesadorListaMundo* Todos(MundoProcesos& m, const ZCMapObjeto* tabla)
    {
        auto* lista = new ProcesadorListaMundo(m, tabla);
        ZCTabladir dirs;
        m.GetTabla(tabla).BusAll(dirs);
        lista->SetTabladir(dirs);
        return lista;
    }
};

/// theRoot, whatever the processor works on.
class RaizMundo : public ZCZintraRootObjectForScript
{
public:
    RaizMundo(MundoProcesos& m, ZCProcesador* procesador) : ZCZintraRootObjectForScript(procesador), mundo(m) {}

    MundoProcesos& mundo;

    // Made here directly, whereas the processors for a record or a list come from the processor
    // that runs the script.
    ZCProcesador* CrearProcesadorSinOrigen() override { return new ProcesadorSinOrigenMundo(mundo); }
    ZCProcesadorFicha* CrearProcesadorFicha(const ZCIdentificadorRef& tabla) override
    {
        return GetProcesador()->CrearProcesadorFicha(tabla);
    }
    ZCProcesadorLista* CrearProcesadorLista(const ZCIdentificadorRef& tabla) override
    {
        return GetProcesador()->CrearProcesadorLista(tabla);
    }
    // Running another object from a script always yields null here.
    ZCProcesador* EjecutarObjeto(const ZCMapObjeto*, ZCProcesador*, bool&) override { return nullptr; }
};
inline ZCZintraRootObjectForScript* MundoProcesos::RaizDeScript(ZCProcesador* procesador)
{
    return new RaizMundo(*this, procesador);
}

inline ZCDato CalculadorMundo::RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>& argumentos)
{
    // Each call gets a processor of its own, which is gone when the statement ends, so a function
    // that calls itself does not disturb the outer call.
    return ProcesadorSinOrigenMundo(m_mundo, funcion).CalculaFuncion(argumentos);
}

// Objects, exactly as they are told

inline ZCMapObjeto* PonCampo(ZCMapObjeto* tabla, const char* id, EMITipoCampo tipo, int longitud, int decimales = 0)
{
    // Only numeric fields get a sign; for the other types the property is written as false.
    ZCMapObjeto* campo = NuevoObjeto(tabla, moCampo, id);
    PonDato(campo, Campo_Tipo, qint8(tipo));
    PonDato(campo, Campo_Longitud, quint16(longitud));
    PonDato(campo, Campo_Decimales, quint8(decimales));
    PonDato(campo, Campo_Signo, tipo == tcNumerico);
    campo->SetModified();
    return campo;
}

inline ZCMapObjeto* PonIndice(ZCMapObjeto* tabla, const char* id, EMITipoIndice tipo, const char* campo)
{
    ZCMapObjeto* indice = NuevoObjeto(tabla, moIndice, id);
    PonDato(indice, Indice_TipoIndice, qint8(tipo));
    // The index has exactly one part, the given field, named by identifier and not by pointer.
    PonDato(indice->NewObjeto(moParteIndice), ParteIndice_Campo, ZCIdentificadorPrimario(campo));
    indice->SetModified();
    return indice;
}

/// A table of orders with the link "CLIENTE", and their plural link "PEDIDOS_CLI" in the table of customers.
inline ZCMapObjeto* NuevosPedidos(ZCContenedorMapObjetos* caja, ZCMapObjeto* clientes)
{
    // The customers' table must exist already, as its full identifier goes into the link field.
    // The orders must in turn exist before the plural link that names them.
    ZCMapObjeto* pedidos = NuevoObjeto(caja, moTabla, "PEDIDOS");
    PonDato(pedidos, Tabla_Tipo, qint8(ttHistorico));
    ZCMapObjeto* cliente = PonCampo(pedidos, "CLIENTE", tcNumerico, 2);
    PonDato(cliente, Campo_TipoEnlace, qint8(cpMaestro));
    PonDato(cliente, Campo_TablaEnlazada, clientes->GetFullID());
    PonCampo(pedidos, "IMPORTE", tcNumerico, 4);
    // Repeated keys are accepted because several orders may share a customer. The plural link
    // below finds the orders of a customer through this index, so both must use the name "CLI".
    PonIndice(pedidos, "CLI", tiAceptaRepetidas, "CLIENTE");
    ZCMapObjeto* plural = NuevoObjeto(clientes, moHistorico, "PEDIDOS_CLI");
    PonDato(plural, Historico_TablaEnlazada, pedidos->GetFullID());
    PonDato(plural, Historico_Indice, ZCIdentificadorPrimario("CLI"));
    return pedidos;
}
