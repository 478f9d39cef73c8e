#pragma once

#include "core/values/Lectura.h"
#include "devgui/shell/RafagaDeTeclas.h"
#include "devgui/shell/SucesosX.h"

#include <QAbstractNativeEventFilter>
#include <QApplication>
#include <QBasicTimer>
#include <QElapsedTimer>
#include <QHash>
#include <QPersistentModelIndex>
#include <QPointer>
#include <QSet>
#include <QWindow>

#include <memory>
#include <unordered_map>

class QAbstractButton;
class QKeyEvent;

/// Qt's application of a program in which people type faster than it works. All that they do with keyboard and mouse
/// comes in through one door, and in turn: while a key is still at work, those behind it wait, and reach the field, row
/// or dialog that it has led to. A key that is held too long or pressed twice does once what it was pressed for. What a
/// scanner reads is no typing, and has a way of its own. Elsewhere than on X nothing waits.
class AplicacionEnOrden : public QApplication, private QAbstractNativeEventFilter
{
    Q_OBJECT
public:
    /// Where there is an X server and nobody has chosen a platform, it is that.
    AplicacionEnOrden(int& argc, char** argv);
    ~AplicacionEnOrden() override;

    /// Null in programs that have another one.
    static AplicacionEnOrden* Get();

    /// Whether more has been typed than what is at work now.
    static bool HayMasTeclas();
    /// Whether what people do while the program works waits for its turn, and whether they have done anything.
    bool TieneCola() const { return m_x != nullptr; }
    bool HayAlguienEsperando() const { return EsperaEnCola(SucesoX::Tecla) || EsperaEnCola(SucesoX::Boton); }
    /// What was typed ahead was meant for something that does not come about.
    void OlvidaLoTecleado();
    /// How often that has been so: who keeps a key to use it later drops it, too.
    static int GetOlvidos();
    /// Somebody adds rows to a `RecibeCodigos`: while it can be seen, what a scanner reads is for it, and for no other.
    static void SeAnadeEn(QWidget* lista);
    /// Lets events through for a wait in the middle of a handler. No timer of another window and no `singleShot` does
    /// anything meanwhile, but for those of 0 ms: see `ZCEsperaServidor::Despues`.
    void AtiendeEspera(const QWidget* ventana, QEventLoop::ProcessEventsFlags);

    bool notify(QObject* receptor, QEvent* suceso) override;

private:
    struct Pendiente
    {
        SucesoX suceso;
        bool sostenida = false;
        bool olvidado = false; ///< while it was on its way
        bool sobreAlgo = false;
        bool porVer = false;     ///< a scanner may have sent it
        QString codigo;          ///< that one has sent before this Return or Tab
        QPointer<QWidget> donde; ///< what lay under the mouse; for keys the dialog that was open
    };

    bool nativeEventFilter(const QByteArray& tipo, void* mensaje, long*) override;
    bool PasaEnSeguida(const SucesoX&) const;
    bool EsperaEnCola(SucesoX::EClase, int codigo = -1) const;
    void Encola(const SucesoX&, bool sostenida);
    /// False when it is not wanted there.
    bool Entrega(const SucesoX&, bool sostenida);
    bool SeSostiene(const SucesoX&);
    bool EsDeMas(const SucesoX& tecla, bool sostenida);
    void DiceQueHayLetra();
    bool EsClicDeMas(const SucesoX& clic, const QWidget* que) const;
    bool EsPronto(const SucesoX& tecla, bool sostenida);
    bool EsRestoDeTexto(const QObject* receptor, const QKeyEvent&);
    /// `escrita`: letters are an answer, too.
    void EmpiezaPregunta(QWidget*, bool escrita);
    bool SeVeia(const SucesoX& clic);
    bool EsSegundaMitad(const SucesoX& clic) const;
    bool EsRetornoParaEspera(const QWidget* espera, const SucesoX& tecla) const;

    // Scanners
    /// The list in the window that has the keyboard. Null without one.
    QWidget* GetLista() const;
    enum EAdonde { AlTeclado, ALaLista, ANadie };
    EAdonde GetAdonde() const;
    /// What was open when it was pressed, or the first key of its code: another one may have opened since.
    QWidget* GetDialogoVisto(const SucesoX& tecla) const;
    void MiraSiLee(const SucesoX& tecla, bool sostenida);
    bool PuedeLeerse() const { return m_retiene && m_rafaga.PuedeSerLectura(); }
    /// No other key belongs to those that it may have sent.
    void Decide();
    /// False when the next key has to wait: for those behind it, for the code before it, or for an answer.
    bool DaCodigo();
    void RecuperaCodigos();

    bool EstaEnReposo() const;
    /// Something has been set off.
    void EmpiezaTrabajo();
    /// The window of the wait that lets events through now. None in a dialog that has opened meanwhile: it is worked
    /// with like any other, and the wait goes on when it has closed.
    const QWidget* GetEspera() const;
    void Cuenta(QObject* receptor, const QEvent*);
    void PonReloj(int ms);
    void ActivaLaQueTieneTeclado();
    void Turno();
    void DaSiguiente();
    static QWindow* GetDestino();

    std::unique_ptr<SucesosX> m_x; ///< null elsewhere than on X
    QList<Pendiente> m_cola;
    int m_olvidos = 0;
    bool m_enviado = false; ///< the first of them goes round by the X server

    RafagaDeTeclas m_rafaga;
    QElapsedTimer m_desdeRafaga;
    bool m_retiene = false; ///< its keys, until it is known whose they are
    QVector<QPointer<QWidget>> m_listas;
    QList<Pendiente> m_apartados; ///< codes that were read before a message or dialog opened, until it is answered
    bool m_avisada = false;       ///< the list, of the code that comes next

    QBasicTimer m_reloj;
    int m_ms = 0; ///< its interval

    // What the last key or click has set off
    int m_nivel = -1;                ///< of the loop from which the event came that is being handled
    unsigned m_sucesos = 0;          ///< handled so far, but for those that change nothing
    unsigned m_vistos = 0;           ///< at the end of the last turn
    int m_turnos = 0, m_quietos = 0; ///< since then, and without any of them
    bool m_porLlegar = false;        ///< an input method or a screen reader may still have the key
    bool m_reposo = true;            ///< all of it is done
    bool m_sinReposo = false;        ///< something is always at work
    QElapsedTimer m_desdeEntrega, m_sinDestino;
    QElapsedTimer m_desdeNoticia;      ///< of the key, that it is still on its way
    int m_msPorLlegar = 0;             ///< for which it may be, from then on
    quint32 m_hecho = 0;               ///< when all of it was, by our clock
    QSet<const QObject*> m_nuevos;     ///< what it has shown for the first time
    QPointer<QWidget> m_pulsado;       ///< what was clicked last
    QPersistentModelIndex m_suFila;    ///< in a list
    QPointer<QAbstractButton> m_boton; ///< its letter was typed: it is down for a moment, and clicked then
    QPointer<QWindow> m_ultima;        ///< had the keyboard last

    quint32 m_pulsada[256] = {}; ///< when each key went down
    SucesoX m_ultimaSuelta;
    bool m_sostenida = false; ///< the key that is at work
    struct
    {
        int codigo = 0; ///< none when somebody has clicked since
        QPointer<QWidget> lugar, vista;
        bool enDialogo = false;
    } m_ultimaTecla;

    struct Aparicion
    {
        quint32 oculta, visible; ///< when, by our clock
    };
    QHash<const QObject*, Aparicion> m_apariciones; ///< since the loop has rested, or for a double click
    SucesoX m_ultimoClic;
    QPointer<QWidget> m_ventanaDelClic;
    quint32 m_desfase = 0; ///< of the X server's clock
    bool m_hayDesfase = false;

    QPointer<QWidget> m_pregunta; ///< takes no keys yet
    bool m_preguntaVista = false, m_preguntaEscrita = false;
    int m_msPregunta = 0;       ///< without any key, before it takes them
    QElapsedTimer m_desdeLetra; ///< since somebody has typed one
    QElapsedTimer m_texto;      ///< the same, until he ends what he writes
    QElapsedTimer m_callado;    ///< since the last key before its answer

    std::unordered_map<const QObject*, EntreSucesos> m_delEscritorio; ///< dialogs that it shows with a loop of its own

    const QWidget* m_espera = nullptr;
    int m_nivelEspera = -1; ///< of the loop in which the wait began
};
