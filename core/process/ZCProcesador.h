#pragma once

#include "core/model/emi.h"
#include "core/process/ResultadoDeRun.h"
#include "core/process/ZCRunVariables.h"
#include "core/records/ZCTabladir.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QMap>
#include <QObject>
#include <QPointer>
#include <QStringList>
#include <QWidget>

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

class PerdidasDeRun;
class ProgramaProceso;
struct InstruccionLeida;
class QAction;
class QScriptEngine;
class QScriptValue;
class QTextStream;
class ZCCalculador;
class ZCDatosProceso;
class ZCFicha;
class ZCFormula;
class ZCMapObjeto;
class ZCProcesadorFicha;
class ZCProcesadorLista;
class ZCScriptEngineDebugger;
class ZCSqlDataBaseRun;
class ZCTcpBlockingSocket;
class ZCTransaccionException;
class ZCZatpBlockingSocket;
class ZCZintraRootObjectForScript;

/// What a process, function or event handler runs on: its record, list or nothing, its variables, and what its
/// instructions make. Who runs an object makes a processor for it, gives it the object with InitObjetoMain, runs it and
/// deletes it.
///
/// Blocks of instructions run on children. The processor at the top of the chain, the root, owns the variables, the
/// resources and the transaction, and its fields alone tell how the run stands. Client and server derive their
/// processors from those of the three origins and answer the pure operations.
///
/// A processor belongs to the thread that runs it. Others may set m_parada and read the percentage and the title.
class ZCProcesador : public QObject, public ResultadoDeRun
{
    Q_OBJECT
public:
    explicit ZCProcesador(EMIOrigenDeDatos origen);
    /// For the same main object, with variables as declared; no parent, evaluator or resources.
    ZCProcesador(const ZCProcesador&);
    ~ZCProcesador() override;

    const EMIOrigenDeDatos m_eOrigen;
    const unsigned int m_nCodigo;
    /// It runs for a server: no user interface whatever.
    bool m_bServidor = false;
    const ZCMapObjeto* m_pMOMain = nullptr;
    /// Owned by a root; those of its root in a child.
    ZCRunVariables* m_pRunVariables = nullptr;
    /// Made by the subclass, owned here.
    ZCCalculador* m_pCalculador = nullptr;
    ZCProcesador* m_pProcesadorPadre = nullptr;
    const ZCMapObjeto* m_pMOInstruccionActual = nullptr;
    /// What a process hands over: a record or a list of its output table. It lives until the next run of the root.
    ZCProcesador* m_pProcesadorSalida = nullptr;
    /// It belongs to the objects in memory of another run: a view that shows it must not delete it.
    bool m_bObjetoMemoria = false;
    QPointer<QWidget> m_pParentWidget;
    /// The form control whose processor this is.
    QPointer<QWidget> m_pPlano;

    // Of the run, kept by the root.
    /// The run ends at the next instruction. Each attempt of a run clears it.
    std::atomic<bool> m_bFinalizar{false};
    /// Somebody outside has stopped the run. No run inside it takes that back.
    std::atomic<bool> m_parada{false};
    /// 0 when there is none.
    unsigned int m_nTransaccion = 0;
    /// Whoever has started the run tells what has ended it, or ends with it.
    bool m_callaError = false;
    std::atomic<int> m_nPorcentaje{0};
    int m_nContadorEntretener = 0;
    bool m_bCursorEspera = false;
    bool m_bEnEvento = false;
    /// An instruction of another run waits for this one.
    bool m_bProcesoLlamado = false;
    /// The run that waits. When it is told to finish, so is this one.
    ZCProcesador* m_llamador = nullptr;
    /// Of a conversation with a client of a protocol; not owned.
    ZCTcpBlockingSocket* m_pSocketIntercomunicador = nullptr;
    /// What a record operation threw inside a script. Qt Script cannot carry it: who runs the script throws it again.
    std::exception_ptr m_excepcionScript;
    bool m_bDebugStopNext = false;
    const ZCMapObjeto* m_pMODebugStop = nullptr;
    bool m_bDebugEntrarEnOtroProceso = false;

    static std::atomic<bool> m_bDebugMode;
    static QStringList m_aszCajasAbiertasDebugger;

    // Chain and variables
    void InitObjetoMain(const ZCMapObjeto*);
    void ConstruyeVariablesLocales();
    void DestruyeVariablesLocales();
    void SetProcesadorPadre(ZCProcesador*);
    /// Leaves the processor without variables.
    void QuitaProcesadorPadre();
    ZCProcesador* GetProcesadorPrincipal();
    const ZCProcesador* GetProcesadorPrincipal() const;
    /// Values of the variables that both declare.
    void SetDatosVariablesFrom(const ZCProcesador*);

    // Runs
    /// Runs an object and answers whether it came to its end and did not say no. On a root this is the whole run: its
    /// transaction is committed, and tried again when the server has undone it.
    bool EjecutarProceso(const ZCMapObjeto* objeto, QWidget* widget, QObject* emisor);
    /// Runs the instructions below an object.
    void EjecutarSubProceso(const ZCMapObjeto* objeto);
    /// Runs an event handler of the main object; true when there is none. `comoProceso` with a transaction of its own.
    bool EjecutarEventoSlot(const ZCIdentificadorPrimario& manejador, QWidget* widget, QObject* emisor,
                            bool comoProceso);
    bool EjecutarEventoSlot(const ZCIdentificadorPrimario& manejador, QObject* emisor, bool comoProceso);
    /// The same for an instruction of the run, in whose transaction the handler works: it fails with it.
    bool LlamaEventoSlot(const ZCIdentificadorPrimario& manejador, QObject* emisor);
    /// Runs the script of an object, and leaves its value as the value of the run. False when it has broken off.
    bool EjecutarJavaScript(const ZCMapObjeto* objeto, QObject* emisor, QWidget* widget);
    /// Whether the run, or one that waits for it, has been told to finish.
    bool HayQueFinalizar() const;
    /// Whether what this thread is doing has to end, be it a run or a formula outside of any.
    static bool HayQueFinalizarHilo();

    // What reaches out of the run. Instructions and scripts use these.
    /// Waits until `hecho` says so; it may itself wait, 100 ms at most. Meanwhile the window lives, who waits for this
    /// run hears of it, and after a second the user can cancel. False when he does, when the run has to end, and when
    /// the time is over (0: never). Any thread.
    static bool EsperaHasta(const std::function<bool()>& hecho, const QString& aQue, int ms = 0);
    /// Whether the run may touch the computer and what lies beyond it; with a path, that file or folder.
    virtual bool PuedeSalir(const QString& /*ruta*/ = {}) const { return true; }
    /// The same for the run that is at work on this thread. Scripts ask it.
    static bool PuedeSalirHilo(const QString& ruta = {});
    /// Something out there has been changed: no run at work on this thread begins anew unasked.
    static void AnotaHecho();
    /// How often this thread has said so.
    static unsigned int GetHechos();
    /// Hands on to the run that is at work what a function in one of its formulas has come to.
    static void RecogeDeFuncion(const ResultadoDeRun&);
    bool EstaEnMarcha() const { return GetProcesadorPrincipal()->m_ejecuciones > 0; }

    // Executors: whether the command is one of theirs.
    bool EjecutarInstruccionBasica(const ZCMapObjeto*);
    bool EjecutarInstruccionBasicaServerOnly(const ZCMapObjeto*);
    bool EjecutarInstruccionBasicaClientOnly(const ZCMapObjeto*);
    bool EjecutarInstruccionIntercomunicador(const ZCMapObjeto*);
    /// Parameter 1 to 6: a formula is computed, anything else is the text.
    ZCDato CalculaParametroInstruccion(const ZCMapObjeto*, int n);
    ZCProcesador* CrearProcesadorSalidaProceso(const ZCMapObjeto* proceso);
    /// What the run has handed over, the caller's and nobody's child; null when there is none.
    std::unique_ptr<ZCProcesador> TomaSalida();

    /// The transaction of the run, begun when there is none; counts one operation.
    unsigned int ControlTransaccion();
    void SetPorcentajeRealizado(int);
    /// Safe in any thread.
    QString GetTitulo() const;
    void SetTitulo(const QString&);

    // The user interface, left alone unless the run may touch it.
    /// Neither a server's run nor off the GUI thread.
    bool HayInterfaz() const;
    void CursorWaitON();
    /// Whether the run had the wait cursor.
    bool CursorWaitOFF();

    // Who waits at the other end of a link is told that the run goes on. When he is gone, the run ends.
    void EntretenerZatpSocket();
    /// At once; for scripts.
    void EntretenerZatpSocket_JS();

    void DebugControl(const ZCMapObjeto* instruccion);
    void debugSetStopNext(bool);
    void debugSetStopNextInstruccion(const ZCMapObjeto*);
    void debugSetEntrarEnOtroProceso(bool);

    // Debuggers, on the GUI thread. Without debug mode nothing stops.
    static void setDebugMode();
    /// Makes the debugger of scripts; the debug mode stays as it is.
    static void constructDebugger();
    static void destroyDebugger();
    static void hideDebugger();
    /// A `QScriptEngineDebugger::DebuggerAction`; null without a debugger.
    static QAction* actionDebugger(int accion);
    /// That of the innermost script at work, else the outermost one; null when there is none.
    static ZCScriptEngineDebugger* getDebugger();
    /// Whether a run may stand still now, with an event loop in the middle of it: not while a widget paints itself, nor
    /// below a SinParadas.
    static bool PuedeDetenerse();
    /// While it lives nothing stops: what a debugger shows may run functions.
    class SinParadas
    {
    public:
        SinParadas() { ++m_vivas; }
        ~SinParadas() { --m_vivas; }
        SinParadas(const SinParadas&) = delete;
        SinParadas& operator=(const SinParadas&) = delete;

    private:
        friend class ZCProcesador;
        static int m_vivas;
    };

    /// Boxes whose instructions the debugger shows without asking for their password.
    static void setCajasAbiertasDebugger(const QStringList& cajas) { m_aszCajasAbiertasDebugger = cajas; }
    /// The key of a box identifier, good until the program ends.
    static QString CalculaKeyCajasAbiertasDebugger(const QString& caja);
    static bool CompruebaKeyCajasAbiertasDebugger(const QString& caja, const QString& key);

    // Baskets: record lists by name, kept for one attempt of a run. A name that is none of them is the reference of a
    // global basket.
    void AddCestaLocal(const QString& nombre, const ZCIdentificadorRef& tabla, const ZCTabladir&);
    /// Null, and an empty reference, when there is none.
    ZCTabladir* GetCestaLocal(const QString& nombre, ZCIdentificadorRef& tabla) const;
    void ClearCesta(const QString& nombre);
    void SetTabladirCesta(const QString& nombre, const ZCTabladir&);
    /// A child on a copy of the basket; the caller's.
    ZCProcesadorLista* CrearSubProcesadorCesta(const QString& nombre);
    void AddTabladirCesta(const QString& nombre, const ZCTabladir&);
    void AddDirCesta(const QString& nombre, zdir n);
    void QuitarTabladirDeCesta(const QString& nombre, const ZCTabladir&);
    void QuitarDirDeCesta(const QString& nombre, zdir n);
    void CruzarTabladirConCesta(const QString& nombre, const ZCTabladir&);
    int LocalizarDirEnCesta(const QString& nombre, zdir n);
    // These change the list and leave the basket.
    void AddCestaAlTabladir(const QString& nombre, ZCTabladir&);
    void QuitarCestaDeTabladir(const QString& nombre, ZCTabladir&);
    void CruzarCestaConTabladir(const QString& nombre, ZCTabladir&);
    void RemoveAllCestasLocales();

    // Records in memory, by name, kept for one attempt of a run.
    ZCFicha* GetFichaMemoria(const QString& nombre) const;
    /// The run owns it, and drops another of that name.
    void AddFichaMemoria(const QString& nombre, ZCFicha*);
    void DeleteFichaMemoria(const QString& nombre);
    void RemoveAllFichasMemoria();
    QMapIterator<QString, ZCFicha*> GetIteratorFichasMemoria() const
    {
        return QMapIterator<QString, ZCFicha*>(GetProcesadorPrincipal()->m_mapFichasMemoria);
    }

    // Processors ready to run other objects, by name. They live as long as the root.
    ZCProcesador* CreaNuevoObjetoMemoria(const QString& nombre, const ZCMapObjeto*);
    ZCProcesador* GetObjetoMemoria(const QString& nombre) const;
    void DeleteObjetoMemoria(const QString& nombre);
    void RemoveAllObjetosMemoria();
    QMapIterator<QString, ZCProcesador*> GetIteratorObjetosMemoria() const
    {
        return QMapIterator<QString, ZCProcesador*>(GetProcesadorPrincipal()->m_mapObjetosMemoria);
    }

    // Files, databases and interpreters, by name. False when the name is taken.
    bool AddFicheroTexto(const QString& nombre, const std::shared_ptr<QTextStream>&);
    std::shared_ptr<QTextStream> GetFicheroTexto(const QString& nombre) const;
    void RemoveFicheroTexto(const QString& nombre);
    bool AddBaseDatosExterna(const QString& nombre, const std::shared_ptr<ZCSqlDataBaseRun>&);
    std::shared_ptr<ZCSqlDataBaseRun> GetBaseDatosExterna(const QString& nombre) const;
    void RemoveBaseDatosExterna(const QString& nombre);
    /// Takes the place of another of that name.
    QScriptEngine* CrearNuevoScriptEngine(const QString& nombre);
    QScriptEngine* GetScriptEngine(const QString& nombre) const;

    /// The connection to a server's disk that is open here or around here, else that of the run.
    bool GetEngancheSDZ(QString& servidor, QString& enganche) const;
    /// Opened by an instruction of this processor.
    QString m_szServidorSDZ;
    QString m_szEngancheSDZ;

    // What subclasses answer. Processors and lists that they make are the caller's. A root has its own variables, a
    // child those of this run.
    virtual ZCFicha* GetFicha() const { return nullptr; }
    virtual bool EsTuTablaOrigen(const ZCIdentificadorRef&) const = 0;
    virtual ZCDatosProceso* GetDatosDelRun() = 0;
    /// Where somebody waits for this run; null on a client.
    virtual ZCZatpBlockingSocket* GetZatpSocketEntretenedor() { return nullptr; }
    virtual void CreaEngancheFantasmaForTcpServer() {}
    virtual void FinalizarEngancheFantasmaForTcpServer() {}
    /// The connection in which the run takes place.
    virtual bool GetEngancheRun(QString& /*servidor*/, QString& /*enganche*/) const { return false; }

    // The transaction is the root's m_nTransaccion.
    virtual bool IniciarTransaccion(const QString& titulo) = 0;
    virtual bool FinalizarTransaccion() = 0;
    virtual bool AbortarTransaccion() = 0;
    /// On purpose, by a line or a script: what it has in memory stays. A rule refuses its change with that.
    bool DeshacerTransaccion();
    virtual bool HayTransaccionPrevia() { return GetProcesadorPrincipal()->m_nTransaccion; }

    virtual void ClearCestaGlobal(const ZCIdentificadorRef&) = 0;
    virtual void SetTabladirCestaGlobal(const ZCIdentificadorRef&, const ZCTabladir&) = 0;
    virtual ZCProcesadorLista* CrearSubProcesadorCestaGlobal(const ZCIdentificadorRef&) = 0;
    /// Null when there is no such basket.
    virtual std::unique_ptr<ZCTabladir> CrearCopiaCestaGlobal(const ZCIdentificadorRef&) = 0;
    virtual void AddTabladirCestaGlobal(const ZCIdentificadorRef&, const ZCTabladir&) = 0;
    virtual void AddDirCestaGlobal(const ZCIdentificadorRef&, zdir n) = 0;
    virtual void QuitarTabladirDeCestaGlobal(const ZCIdentificadorRef&, const ZCTabladir&) = 0;
    virtual void QuitarDirDeCestaGlobal(const ZCIdentificadorRef&, zdir n) = 0;
    virtual void CruzarTabladirConCestaGlobal(const ZCIdentificadorRef&, const ZCTabladir&) = 0;
    virtual int LocalizarDirEnCestaGlobal(const ZCIdentificadorRef&, zdir n) = 0;
    virtual void EnviaMensajeCestaGlobal(const ZCIdentificadorRef&, const QString&) {}

    /// Made with their initial contents and given to AddFichaMemoria; null when the table cannot be reached.
    virtual ZCFicha* CrearNuevaFichaMemoria(const QString& nombre, const ZCIdentificadorRef& tabla) = 0;
    virtual ZCFicha* CrearCopiaFichaMemoria(const QString& nombre, const ZCFicha*) = 0;
    virtual bool SetDatoGlobal(const ZCIdentificadorRef& variable, const ZCDato&) = 0;
    virtual bool SetDatoGlobal(const ZCIdentificadorRef& variable, int indice, const ZCDato&) = 0;

    // Runs elsewhere: in a queue or thread of the client, on the server, and there without waiting. `variables` takes
    // the changed ones along. Without an elsewhere the object runs here.
    virtual bool EjecutarProcesoPlano2(const ZCMapObjeto*, const ZCIdentificadorRef& cola);
    virtual bool EjecutarProcesoPlano3(const ZCMapObjeto*, bool variables);
    virtual bool EjecutarProcesoPlano4(const ZCMapObjeto*, bool variables);
    virtual void InitProgressBar(const ZCMapObjeto*) {}
    virtual void EndProgressBar() {}

    /// Why the record's last operation was refused.
    virtual QString GetMotivoRechazo(ZCFicha&) const = 0;
    virtual ZCDato CalcularFormula(const ZCFormula&) = 0;
    /// A root on a copy of the record or list.
    virtual ZCProcesador* DuplicarProcesador() = 0;
    virtual ZCProcesadorFicha* CrearProcesadorFicha(const ZCIdentificadorRef& tabla) = 0;
    /// On an empty record of the same table.
    virtual ZCProcesadorFicha* CrearProcesadorFicha(const ZCFicha*) = 0;
    virtual ZCProcesadorLista* CrearProcesadorLista(const ZCIdentificadorRef& tabla) = 0;
    virtual ZCProcesador* CrearProcesadorSinOrigen(const ZCMapObjeto*) = 0;
    virtual ZCProcesadorFicha* CrearSubProcesadorFicha(const ZCIdentificadorRef& tabla) = 0;
    virtual ZCProcesadorFicha* CrearSubProcesadorFicha(const ZCFicha*) = 0;
    virtual ZCProcesadorLista* CrearSubProcesadorLista(const ZCIdentificadorRef& tabla) = 0;
    /// The records whose keys begin with the values; null when index or table cannot be reached.
    virtual ZCProcesadorLista* CargarLista(const ZCIdentificadorRef& tabla, const ZCIdentificadorPrimario& indice,
                                           const QList<ZCDato>& valores) = 0;
    virtual ZCProcesadorLista* CargarListaIndiceComplejo(const ZCIdentificadorRef& indice,
                                                         const QList<ZCDato>& valores) = 0;

    /// The instructions that need this kind of processor; whether the command is one of them.
    virtual bool EjecutarInstruccion(const ZCMapObjeto*) = 0;

    // Scripts
    virtual QObject* GetAppForJavaScript();
    virtual ZCZintraRootObjectForScript* CrearRootForJavaScript() = 0;
    virtual void ConectarObjetosFromPlanoToJavaScript(QScriptEngine&) = 0;
    virtual QScriptValue EjecutaScript(QScriptEngine&, const QString& texto, const QString& fichero) const;

    // A thread that reads the records of a list ahead. It stands still while the list changes.
    virtual void StartThreadLectorFichas() {}
    virtual bool StopThreadLectorFichas() { return true; }
    virtual void ResetThreadLectorFichas() {}

    /// Other threads may ask EresTu. A subclass that answers says so at the end of its constructor, and leaves the
    /// registry first thing in its destructor.
    std::atomic<bool> m_bEscuchaCambios{false};
    /// Whether it works on that table.
    virtual bool EresTu(unsigned int /*instancia*/, const ZCIdentificadorPrimario& /*tabla*/) const { return false; }
    /// Records of its table have changed.
    virtual void NotificacionRefresco(const ZCTabladir&) {}

signals:
    void fichaChanged(zdir dwDir);
    void titleChanged(QString szTitle);
    void progressChanged(int nValue);

protected:
    /// What a new attempt must find as the first one did, besides the variables. The function puts it back.
    virtual std::function<void()> GuardaOrigen() { return {}; }
    /// Runs the command when it is one of that executor's (EEjecutor).
    bool Ejecuta(int quien, const ZCMapObjeto* instruccion);

private:
    // What lives how long around a run, from the outside in, and what it puts back at its end:
    //   ProgramaProceso::Nivel   how deep the thread is in runs
    //   Estado                   if the root is at work already: how that run stood, with its result and its output
    //   EnMarcha                 deletes what has been replaced on the way, behind the outermost run
    //   ProgramaProceso::Turno   whether somebody waits for a run, and for how long
    //   Corrida                  for all attempts together: what has been read (`Lectura`), its losses
    //                            (`PerdidasDeRun`), what people have answered (`LoContestado`), and, unless the run
    //                            has done its work, global baskets and variables (`VariablesDeRun`)
    //   Intento                  for each attempt: cursor, progress, and baskets and records of the run
    //   MensajesAlFinal          with it: here the messages wait that are shown behind the commit
    struct Estado;
    struct EnMarcha;
    struct Intento;
    struct Corrida;
    /// How an attempt has ended.
    enum class Fin { Hecho, Fallado, OtraVez };

    void SetVariables(ZCRunVariables*);
    /// False when it is a script that has broken off.
    bool EjecutaCuerpo(const ZCMapObjeto*, QWidget*, QObject* emisor);
    bool EjecutaRaiz(const ZCMapObjeto*, QWidget*, QObject* emisor);
    /// A busy record in somebody else's transaction, and a talk with a peer that breaks, go on to the caller.
    Fin Intenta(Corrida&, QObject* emisor);
    void FallaEnPrestada();
    /// What it has lost, and could not do, is told at its end.
    void AnotaPerdidas(const ZCMapObjeto*, const PerdidasDeRun&);
    /// `llamado`: an instruction of the run waits for it.
    bool EjecutaManejador(const ZCMapObjeto* evento, QWidget*, QObject* emisor, bool llamado);
    /// Whether the run is to be tried again. `haHecho`: it has changed something that no transaction takes back.
    bool TransaccionFallida(const ZCTransaccionException&, int& intentos, bool haHecho);

    bool Ejecuta(int quien, const InstruccionLeida&);
    bool EjecutaBasica(const InstruccionLeida&);
    bool EjecutaSoloCliente(const InstruccionLeida&);
    bool SeFinaliza() const;
    void ReponSalida();
    void EnviaProgreso(ZCZatpBlockingSocket&, int porcentaje);
    void AvisaNoEjecutada(const ZCMapObjeto*) const;
    /// `enEspera`: the run has time, and people see at once what it has done.
    void AtiendeVentana(bool enEspera = false);
    bool EstaEnUso(const ZCFicha*) const;

    // Of the root. The lists of the baskets share their numbers with whom they came from.
    struct Cesta
    {
        ZCIdentificadorRef tabla;
        ZCTabladir lista;
    };
    mutable QMap<QString, Cesta> m_mapCestasLocales;
    QMap<QString, ZCFicha*> m_mapFichasMemoria;
    QMap<QString, ZCProcesador*> m_mapObjetosMemoria;
    QMap<QString, std::shared_ptr<QTextStream>> m_mapFicherosTexto;
    QMap<QString, std::shared_ptr<ZCSqlDataBaseRun>> m_mapBasesDatosExternas;
    QMap<QString, QScriptEngine*> m_mapScriptEngines;

    int m_ejecuciones = 0;                             ///< runs of this root inside each other
    std::vector<const ZCProcesador*> m_bloques;        ///< whose blocks are running, the innermost last
    std::vector<std::unique_ptr<QObject>> m_aparcados; ///< replaced while in use; deleted when the run ends
    /// The output of the run that another one of this root has interrupted; put back when that one's has been taken.
    ZCProcesador* m_salidaPendiente = nullptr;
    bool m_haySalidaPendiente = false;
    bool m_clienteIdo = false;
    mutable std::mutex m_mutexTitulo;
    QString m_szTitulo;
};

/// Deletes a processor at the end of a scope.
class ZCProcesadorDestroyer
{
public:
    explicit ZCProcesadorDestroyer(ZCProcesador* procesador) : m_procesador(procesador) {}
    ZCProcesadorDestroyer(const ZCProcesadorDestroyer&) = delete;
    ZCProcesadorDestroyer& operator=(const ZCProcesadorDestroyer&) = delete;
    ~ZCProcesadorDestroyer() { delete m_procesador; }

private:
    ZCProcesador* m_procesador;
};
