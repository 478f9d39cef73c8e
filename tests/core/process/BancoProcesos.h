#pragma once

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCProcesadorSinOrigen.h"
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

class MundoProcesos
{
public:
    class Tabla : public ZCTablaMemoria
    {
    public:
        Tabla(MundoProcesos& mundo, const ZCMapObjeto* tabla) : ZCTablaMemoria(tabla), m_mundo(mundo) {}

        using Registros = std::vector<std::unique_ptr<ZCRegistro>>;
        Registros Copia() const
        {
            Registros copia;
            for (zdir n = 1; n <= GetNumeroRegistros(); ++n)
                copia.push_back(GetRegistro(n) ? std::make_unique<ZCRegistro>(*GetRegistro(n)) : nullptr);
            return copia;
        }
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
        auto& t = m_tablas[tabla];
        if (!t)
            t = std::make_unique<Tabla>(*this, tabla);
        return *t;
    }

    /// Asked before each operation that locks or writes: the code with which the server refuses it, or 0.
    std::function<quint16(const char* operacion, zdir n)> alOperar;
    bool confirma = true;
    /// Where somebody waits for the runs.
    ZCZatpBlockingSocket* entretenido = nullptr;

    // What has happened.
    int iniciadas = 0, confirmadas = 0, abortadas = 0;
    /// Operations that named a transaction that is not open.
    int perdidas = 0;
    QMap<ZCIdentificadorRef, ZCTabladir> cestas;
    QMap<ZCIdentificadorRef, ZCDato> globales;

    unsigned int Inicia()
    {
        m_copias.clear();
        for (const auto& t : m_tablas)
            m_copias[t.first] = t.second->Copia();
        ++iniciadas;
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
        if (!trn || trn != m_abierta) {
            ++perdidas;
            return false;
        }
        const ZCTransaccionException excepcion(alOperar ? alOperar(operacion, n) : quint16(0));
        if (excepcion.EstaDeshecha())
            Deshace();
        if (excepcion.GetError())
            throw excepcion;
        return true;
    }

private:
    void Deshace()
    {
        for (const auto& copia : m_copias)
            GetTabla(copia.first).Repon(copia.second);
        m_abierta = 0;
    }

    std::map<const ZCMapObjeto*, std::unique_ptr<Tabla>> m_tablas;
    std::map<const ZCMapObjeto*, Tabla::Registros> m_copias;
    unsigned int m_ultima = 0, m_abierta = 0;
};

class FichaMundo : public ZCFichaEnlaces
{
public:
    FichaMundo(MundoProcesos& m, const ZCMapObjeto* tabla) : mundo(m) { CrearRegistro(tabla); }
    static FichaMundo* Nueva(MundoProcesos& m, const ZCIdentificadorRef& tabla)
    {
        const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, tabla);
        return objeto ? new FichaMundo(m, objeto) : nullptr;
    }

    MundoProcesos& mundo;

    void CrearCalculador() override;
    bool Agregar(unsigned int trn) override
    {
        return mundo.Opera("Agregar", 0, trn) && Tabla().AgregarRegistro(trn, GetRegistro());
    }
    bool Leer(unsigned int n) override
    {
        GetRegistro()->SetDir(n);
        return Tabla().LeerRegistro(*GetRegistro());
    }
    bool LockLeer(unsigned int n, unsigned int trn) override { return mundo.Opera("LockLeer", n, trn) && Leer(n); }
    bool Modificar(unsigned int trn) override
    {
        return mundo.Opera("Modificar", GetRegistro()->GetDir(), trn) && Tabla().ModificarRegistro(trn, GetRegistro());
    }
    bool Eliminar(unsigned int trn) override
    {
        return mundo.Opera("Eliminar", GetRegistro()->GetDir(), trn) && Tabla().BorrarRegistro(trn, GetRegistro());
    }
    bool EliminarSinDesactualizar(unsigned int trn) override
    {
        return mundo.Opera("Eliminar", GetRegistro()->GetDir(), trn) &&
               Tabla().BorrarRegistro(trn, GetRegistro(), false);
    }
    using ZCFichaEnlaces::LoadCampoObjeto;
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
    bool BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn) override
    {
        return BuscaLeeKey(indice, clave, clIgual) && LockLeer(GetRegistro()->GetDir(), trn);
    }

private:
    MundoProcesos::Tabla& Tabla() const { return mundo.GetTabla(GetTabla()); }
    QByteArray Clave(const ZCIdentificadorPrimario& indice, const char* clave) const
    {
        return QByteArray(clave, clave ? GetKeylen(indice) : 0);
    }
};

/// Reads fields through the links of its record, and runs functions.
class CalculadorMundo : public ZCCalculador
{
public:
    CalculadorMundo(MundoProcesos& mundo, FichaMundo* ficha)
        : ZCCalculador(ficha ? ficha->GetRegistro() : nullptr), m_mundo(mundo), m_ficha(ficha)
    {
    }

    using ZCCalculador::GetCampo;
    ZCDato GetCampo(const QString& ruta) override
    {
        ZCDato valor;
        if (m_ficha)
            m_ficha->GetCampo(ruta, valor);
        return valor;
    }
    const ZCRegistro* GetRegistro() const override { return m_ficha ? m_ficha->GetRegistro() : nullptr; }
    ZCDato GetVariableGlobal(const ZCIdentificadorRef& variable) override { return m_mundo.globales.value(variable); }
    ZCDato RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>&) override;

private:
    MundoProcesos& m_mundo;
    FichaMundo* m_ficha;
};

inline void FichaMundo::CrearCalculador() { SetCalculador(new CalculadorMundo(mundo, this)); }

inline std::unique_ptr<ZCFicha> MundoProcesos::Tabla::CreaFicha(const ZCIdentificadorRef& tabla)
{
    return std::unique_ptr<ZCFicha>(FichaMundo::Nueva(m_mundo, tabla));
}

class ProcesadorFichaMundo;
class ProcesadorListaMundo;
class ProcesadorSinOrigenMundo;

/// What the three processors have in common.
template<class Base>
class EnMundo : public Base
{
public:
    explicit EnMundo(MundoProcesos& m) : mundo(m) {}

    MundoProcesos& mundo;

    ZCZatpBlockingSocket* GetZatpSocketEntretenedor() override { return mundo.entretenido; }
    bool IniciarTransaccion(const QString&) override
    {
        unsigned int& trn = this->GetProcesadorPrincipal()->m_nTransaccion;
        if (!trn)
            trn = mundo.Inicia();
        return trn;
    }
    bool FinalizarTransaccion() override
    {
        ZCProcesador* principal = this->GetProcesadorPrincipal();
        const bool bien = mundo.Finaliza(principal->m_nTransaccion);
        principal->m_bTransaccionFinalizada |= bien;
        principal->m_nTransaccion = 0;
        return bien;
    }
    bool AbortarTransaccion() override
    {
        unsigned int& trn = this->GetProcesadorPrincipal()->m_nTransaccion;
        const bool bien = mundo.Aborta(trn);
        trn = 0;
        return bien;
    }

    void ClearCestaGlobal(const ZCIdentificadorRef& id) override { mundo.cestas[id] = ZCTabladir(); }
    void SetTabladirCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& l) override { mundo.cestas[id] = l; }
    ZCProcesadorLista* CrearSubProcesadorCestaGlobal(const ZCIdentificadorRef&) override { return nullptr; }
    std::unique_ptr<ZCTabladir> CrearCopiaCestaGlobal(const ZCIdentificadorRef& id) override
    {
        return mundo.cestas.contains(id) ? std::make_unique<ZCTabladir>(mundo.cestas[id]) : nullptr;
    }
    void AddTabladirCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& l) override
    {
        mundo.cestas[id].Anadir(l, false);
    }
    void AddDirCestaGlobal(const ZCIdentificadorRef& id, zdir n) override { mundo.cestas[id].Add(n); }
    void QuitarTabladirDeCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& l) override
    {
        mundo.cestas[id].Quitar(l);
    }
    void QuitarDirDeCestaGlobal(const ZCIdentificadorRef& id, zdir n) override
    {
        ZCTabladir uno;
        uno.Add(n);
        mundo.cestas[id].Quitar(uno);
    }
    void CruzarTabladirConCestaGlobal(const ZCIdentificadorRef& id, const ZCTabladir& l) override
    {
        mundo.cestas[id].Cruzar(l);
    }
    int LocalizarDirEnCestaGlobal(const ZCIdentificadorRef& id, zdir n) override
    {
        return mundo.cestas[id].LocalizarDir(n);
    }

    ZCFicha* CrearNuevaFichaMemoria(const QString& nombre, const ZCIdentificadorRef& tabla) override
    {
        ZCFicha* ficha = FichaMundo::Nueva(mundo, tabla);
        if (ficha) {
            ficha->InitContenidos();
            this->AddFichaMemoria(nombre, ficha);
        }
        return ficha;
    }
    ZCFicha* CrearCopiaFichaMemoria(const QString& nombre, const ZCFicha* otra) override
    {
        auto* ficha = new FichaMundo(mundo, otra->GetTabla());
        ficha->CopyFrom(otra);
        this->AddFichaMemoria(nombre, ficha);
        return ficha;
    }
    bool SetDatoGlobal(const ZCIdentificadorRef& id, const ZCDato& valor) override
    {
        mundo.globales[id] = valor;
        return true;
    }
    bool SetDatoGlobal(const ZCIdentificadorRef&, int, const ZCDato&) override { return false; }

    ZCDato CalcularFormula(const ZCFormula& formula) override { return this->m_pCalculador->Calcular(formula); }
    ZCProcesadorFicha* CrearProcesadorFicha(const ZCIdentificadorRef& tabla) override;
    ZCProcesadorFicha* CrearProcesadorFicha(const ZCFicha* ficha) override;
    ZCProcesadorLista* CrearProcesadorLista(const ZCIdentificadorRef& tabla) override;
    ZCProcesador* CrearProcesadorSinOrigen(const ZCMapObjeto*) override;
    ZCProcesadorFicha* CrearSubProcesadorFicha(const ZCIdentificadorRef& tabla) override
    {
        return Hijo(CrearProcesadorFicha(tabla));
    }
    ZCProcesadorFicha* CrearSubProcesadorFicha(const ZCFicha* ficha) override
    {
        return Hijo(CrearProcesadorFicha(ficha));
    }
    ZCProcesadorLista* CrearSubProcesadorLista(const ZCIdentificadorRef& tabla) override
    {
        return Hijo(CrearProcesadorLista(tabla));
    }
    ZCProcesadorLista* CargarLista(const ZCIdentificadorRef& tabla, const ZCIdentificadorPrimario& indice,
                                   const QList<ZCDato>& valores) override
    {
        ZCProcesadorLista* lista = CrearProcesadorLista(tabla);
        QByteArray clave;
        ZCTabladir dirs;
        const int n = lista ? CalcularBufferClave(lista->GetTabla(), indice, valores, clave, modoBusParte) : -1;
        if (n >= 0) {
            mundo.GetTabla(lista->GetTabla()).BusTdParte(indice, clave.left(n), dirs);
            lista->SetTabladir(dirs);
        }
        return lista;
    }
    ZCProcesadorLista* CargarListaIndiceComplejo(const ZCIdentificadorRef&, const QList<ZCDato>&) override
    {
        return nullptr;
    }
    ZCZintraRootObjectForScript* CrearRootForJavaScript() override;
    void ConectarObjetosFromPlanoToJavaScript(QScriptEngine&) override {}

protected:
    template<class P>
    P* Hijo(P* procesador)
    {
        if (procesador)
            procesador->SetProcesadorPadre(this);
        return procesador;
    }
};

class ProcesadorSinOrigenMundo : public EnMundo<ZCProcesadorSinOrigen>
{
public:
    explicit ProcesadorSinOrigenMundo(MundoProcesos& m, const ZCMapObjeto* principal = nullptr) : EnMundo(m)
    {
        m_pCalculador = new CalculadorMundo(m, nullptr);
        InitObjetoMain(principal);
    }
    ZCProcesador* DuplicarProcesador() override { return new ProcesadorSinOrigenMundo(mundo); }
};

class ProcesadorFichaMundo : public EnMundo<ZCProcesadorFicha>
{
public:
    ProcesadorFichaMundo(MundoProcesos& m, const ZCMapObjeto* tabla) : EnMundo(m) { Pon(new FichaMundo(m, tabla)); }

    ZCProcesador* DuplicarProcesador() override
    {
        auto* otro = new ProcesadorFichaMundo(mundo, GetTabla());
        otro->m_pFicha->CopyFrom(m_pFicha);
        return otro;
    }
    void SetFichaDeTrabajo(ZCFicha* ficha) override
    {
        ZCFicha* anterior = m_bFichaExterna ? nullptr : m_pFicha;
        m_bFichaExterna = true;
        Pon(static_cast<FichaMundo*>(ficha));
        delete anterior;
    }
    ZCProcesadorFicha* DuplicarProcesadorConMismaFicha() override
    {
        auto* otro = new ProcesadorFichaMundo(mundo, GetTabla());
        otro->SetFichaDeTrabajo(m_pFicha);
        return otro;
    }
    ZCProcesadorFicha* CrearSubProcesadorFichaMaestroLee(const ZCIdentificadorPrimario& campo) override
    {
        return Maestro(m_pFicha->TicarMaestro(campo));
    }
    ZCProcesadorFicha* CrearSubProcesadorFichaMaestroLockLee(unsigned int trn,
                                                             const ZCIdentificadorPrimario& campo) override
    {
        return Maestro(m_pFicha->LockTicarMaestro(campo, trn));
    }
    bool ModificarFichaNoAsegurada() override { return false; }
    ZCProcesadorLista* CargarHistorico(const ZCIdentificadorPrimario& plural, bool progreso) override;

private:
    void Pon(FichaMundo* ficha)
    {
        ZCCalculador* anterior = m_pCalculador;
        m_pFicha = ficha;
        m_pCalculador = new CalculadorMundo(mundo, ficha);
        m_pCalculador->m_pVariables = m_pRunVariables;
        delete anterior;
    }
    ZCProcesadorFicha* Maestro(const ZCFicha* maestro)
    {
        ZCProcesadorFicha* hijo = maestro ? CrearSubProcesadorFicha(maestro) : nullptr;
        if (hijo)
            hijo->GetFicha()->CopyFrom(maestro);
        return hijo;
    }
};

class ProcesadorListaMundo : public EnMundo<ZCProcesadorLista>
{
public:
    ProcesadorListaMundo(MundoProcesos& m, const ZCMapObjeto* tabla) : EnMundo(m), m_ficha(m, tabla)
    {
        m_pCalculador = new CalculadorMundo(m, &m_ficha);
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

    ZCFicha* GetFicha() const override { return const_cast<FichaMundo*>(&m_ficha); }
    ZCProcesador* DuplicarProcesador() override
    {
        auto* otro = new ProcesadorListaMundo(mundo, GetTabla());
        otro->SetTabladir(GetTabladir());
        otro->SetPosicion(GetPosicion());
        return otro;
    }
    ZCProcesadorFicha* CrearProcesadorFichaMismaTabla() override { return new ProcesadorFichaMundo(mundo, GetTabla()); }
    ZCProcesadorFicha* CrearSubProcesadorFichaMismaTabla() override { return Hijo(CrearProcesadorFichaMismaTabla()); }
    ZCProcesadorLista* CrearSubProcesadorListaMismaTabla() override
    {
        return Hijo(new ProcesadorListaMundo(mundo, GetTabla()));
    }
    bool LeerFicha(zdir n) override { return m_ficha.Leer(n); }
    bool IsEmptyCampo(int i) override { return m_ficha.IsEmpty(i); }
    void GetCampo(int i, ZCDato& valor) override { m_ficha.GetCampo(i, valor); }
    void GetCampo(int i, QVariant& valor) override { m_ficha.GetCampo(i, valor); }
    void GetCampo(const QString& ruta, ZCDato& valor) override { m_ficha.GetCampo(ruta, valor); }
    void GetCampoBuffer(int i, QByteArray& bytes) override { m_ficha.GetCampoBuffer(i, bytes); }
    void GetCampoBuffer(const QString& ruta, QByteArray& bytes) override { m_ficha.GetCampoBuffer(ruta, bytes); }
    ZCProcesadorLista* CargarHistoricoTodos(const ZCIdentificadorPrimario& plural, bool, bool progreso) override
    {
        std::unique_ptr<ZCProcesadorLista> todas;
        for (const quint32 n : GetTabladir().GetDirs()) {
            ZCTabladir dirs;
            std::unique_ptr<ZCFicha> ficha(m_ficha.Leer(n) ? m_ficha.CargarHistorico(plural, dirs, progreso) : nullptr);
            if (!todas && ficha)
                todas = std::make_unique<ProcesadorListaMundo>(mundo, ficha->GetTabla());
            if (ficha)
                todas->Anadir(dirs, false);
        }
        return todas.release();
    }
    ZCProcesadorLista* CargarMaestrosPrivada(const ZCIdentificadorPrimario& campo, const ZCKeyArray& claves) override
    {
        const ZCMapObjeto* maestra = GetMapTablaEnlazada(GetTabla()->GetObjeto(moCampo, campo));
        auto* lista = new ProcesadorListaMundo(mundo, maestra);
        ZCTabladir dirs;
        mundo.GetTabla(maestra).BusKeyMulti(ZCIdentificadorPrimario("ID"), claves, dirs);
        lista->SetTabladir(dirs);
        return lista;
    }

private:
    FichaMundo m_ficha;
};

template<class Base>
ZCProcesadorFicha* EnMundo<Base>::CrearProcesadorFicha(const ZCIdentificadorRef& tabla)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, tabla);
    return objeto ? new ProcesadorFichaMundo(mundo, objeto) : nullptr;
}
template<class Base>
ZCProcesadorFicha* EnMundo<Base>::CrearProcesadorFicha(const ZCFicha* ficha)
{
    return new ProcesadorFichaMundo(mundo, ficha->GetTabla());
}
template<class Base>
ZCProcesadorLista* EnMundo<Base>::CrearProcesadorLista(const ZCIdentificadorRef& tabla)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, tabla);
    return objeto ? new ProcesadorListaMundo(mundo, objeto) : nullptr;
}
template<class Base>
ZCProcesador* EnMundo<Base>::CrearProcesadorSinOrigen(const ZCMapObjeto* principal)
{
    return new ProcesadorSinOrigenMundo(mundo, principal);
}

/// theRoot, whatever the processor works on.
class RaizMundo : public ZCZintraRootObjectForScript
{
public:
    RaizMundo(MundoProcesos& m, ZCProcesador* procesador) : ZCZintraRootObjectForScript(procesador), mundo(m) {}

    MundoProcesos& mundo;

    ZCProcesador* CrearProcesadorSinOrigen() override { return new ProcesadorSinOrigenMundo(mundo); }
    ZCProcesadorFicha* CrearProcesadorFicha(const ZCIdentificadorRef& tabla) override
    {
        return GetProcesador()->CrearProcesadorFicha(tabla);
    }
    ZCProcesadorLista* CrearProcesadorLista(const ZCIdentificadorRef& tabla) override
    {
        return GetProcesador()->CrearProcesadorLista(tabla);
    }
    ZCProcesador* EjecutarObjeto(const ZCMapObjeto*, ZCProcesador*, bool&) override { return nullptr; }
};
template<class Base>
ZCZintraRootObjectForScript* EnMundo<Base>::CrearRootForJavaScript()
{
    return new RaizMundo(mundo, this);
}

inline ZCProcesadorLista* ProcesadorFichaMundo::CargarHistorico(const ZCIdentificadorPrimario& plural, bool progreso)
{
    ZCTabladir dirs;
    const std::unique_ptr<ZCFicha> ficha(m_pFicha->CargarHistorico(plural, dirs, progreso));
    if (!ficha)
        return nullptr;
    auto* lista = new ProcesadorListaMundo(mundo, ficha->GetTabla());
    lista->SetTabladir(dirs);
    return lista;
}

inline ZCDato CalculadorMundo::RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>&)
{
    ProcesadorSinOrigenMundo procesador(m_mundo, funcion);
    procesador.EjecutarProceso(funcion, nullptr, nullptr);
    return procesador.m_datoRetorno;
}

// Objects, exactly as they are told

inline ZCMapObjeto* PonCampo(ZCMapObjeto* tabla, const char* id, EMITipoCampo tipo, int longitud, int decimales = 0)
{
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
    PonDato(indice->NewObjeto(moParteIndice), ParteIndice_Campo, ZCIdentificadorPrimario(campo));
    indice->SetModified();
    return indice;
}

/// A table of orders with the link "CLIENTE", and their plural link "PEDIDOS_CLI" in the table of customers.
inline ZCMapObjeto* NuevosPedidos(ZCContenedorMapObjetos* caja, ZCMapObjeto* clientes)
{
    ZCMapObjeto* pedidos = NuevoObjeto(caja, moTabla, "PEDIDOS");
    PonDato(pedidos, Tabla_Tipo, qint8(ttHistorico));
    ZCMapObjeto* cliente = PonCampo(pedidos, "CLIENTE", tcNumerico, 2);
    PonDato(cliente, Campo_TipoEnlace, qint8(cpMaestro));
    PonDato(cliente, Campo_TablaEnlazada, clientes->GetFullID());
    PonCampo(pedidos, "IMPORTE", tcNumerico, 4);
    PonIndice(pedidos, "CLI", tiAceptaRepetidas, "CLIENTE");
    ZCMapObjeto* plural = NuevoObjeto(clientes, moHistorico, "PEDIDOS_CLI");
    PonDato(plural, Historico_TablaEnlazada, pedidos->GetFullID());
    PonDato(plural, Historico_Indice, ZCIdentificadorPrimario("CLI"));
    return pedidos;
}
