#pragma once

#include "core/script/ZCZintraObjectForScript.h"

#include <QCache>
#include <QDeadlineTimer>
#include <QPointer>
#include <QScriptEngine>
#include <QScriptProgram>

class VigiaScript;
class ZCMapCaja;

/// Computes the formulas written in JavaScript, with one engine for each thread: to make one takes far longer than a
/// formula. What a formula declares or sets is gone with it, also when it has been added to what all share: on a server
/// the next formula is somebody else's.
class MotorJavaScript
{
public:
    /// The engine of the calling thread.
    static MotorJavaScript& Este();
    /// What formulas include has changed. Any thread.
    static void OlvidaScripts();

    /// False when no other script has room inside those that this thread is running.
    static bool Cabe();
    /// The value over what the evaluator knows. After an error the empty value, and its text in `error`.
    ZCDato Calcula(ZCCalculador&, const QString& cuerpo, QString& error);
    /// Has an evaluator compute a formula that stands in a record, in whatever language. Who fills in records has
    /// written it, and not the maker of the solution: its script touches no files, and on a server it only reads
    /// records, variables and constants.
    static ZCDato CalculaDeRegistro(ZCCalculador&, const QString& formula);
    /// Empty when the script can be read. It is not run.
    QString ErrorDeSintaxis(const QString& cuerpo);

private:
    class Ambito;
    struct Programa
    {
        QScriptProgram programa;
        bool dejaRastro; ///< it may change objects that outlive it
    };

    MotorJavaScript();
    void PublicaRegistro();
    void BorraRastro();
    void PublicaAplicacion(QObject*);
    Programa GetPrograma(const QString& cuerpo, const ZCMapCaja*);
    ZCDato Ejecuta(ZCCalculador&, const Programa&, bool esDeRegistro, QString& error);

    ZCZintraObjectForScript m_registro{nullptr};     ///< theRegister
    QDeadlineTimer m_plazo{QDeadlineTimer::Forever}; ///< when its script has to have ended
    QScriptEngine m_motor;
    VigiaScript* m_vigia;
    QScriptValue m_publicado;
    QPointer<QObject> m_aplicacion;
    QScriptValue m_limpia; ///< takes away what has been added to the built-in objects; true when all is gone
    QCache<QString, Programa> m_programas;
    int m_generacion = 0;
    int m_dentro = 0; ///< scripts inside each other
    bool m_rastro = false;
    bool m_gastado = false; ///< something stays: the thread gets another engine
};
