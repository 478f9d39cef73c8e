#pragma once

#include "core/values/Fallo.h"
#include "core/values/ZCDato.h"

#include <QList>
#include <QObject>

#include <memory>
#include <vector>

class FormulaCompilada;
class ZCFormula;
class ZCIdentificadorPrimario;
class ZCIdentificadorRef;
class ZCMapObjeto;
class ZCRegistro;
class ZCRunVariables;

/// Computes formulas over one record, the variables of one run and one session. It knows nothing of the world: fields,
/// global variables, functions, libraries and servers are virtual, and the client and the server answer them. Without a
/// record the base answers fields with a sample of their type, so that a formula can be tried out. One thread at a
/// time; cheap to make.
///
/// Hooks and functions throw the text of an error as a QString. It ends in Calcular and Verificar; all other exceptions
/// pass through.
class ZCCalculador : public QObject
{
    Q_OBJECT
public:
    explicit ZCCalculador(const ZCRegistro* registro);
    explicit ZCCalculador(const ZCMapObjeto* principal);
    ZCCalculador(const ZCMapObjeto* principal, const ZCMapObjeto* tabla);
    ~ZCCalculador() override;

    /// Check mode: functions of the project, of libraries, of servers and those that read files are not run.
    bool m_bComprobacion = false;
    /// Whether formulas may read files. The host sets it.
    bool m_bLeeFicheros = false;
    /// Whoever computes tells the errors, or ends with them: none is sent as a message.
    bool m_callaErrores = false;
    /// Whose formulas are computed: their local variables are those of this object.
    const ZCMapObjeto* m_pMOMain = nullptr;
    /// What the processor is running, for error messages; null stands for the main object.
    const ZCMapObjeto* m_objetoActual = nullptr;
    const ZCMapObjeto* m_pMOTabla = nullptr;
    /// The processor's. Without them a formula that names a local variable gets its own.
    ZCRunVariables* m_variables = nullptr;

    /// Starts the index of function names. Any thread, any number of times.
    static void Init();

    /// The value; after an error, which is sent as a message, the empty value.
    ZCDato Calcular(const ZCFormula&);
    /// Empty when the last formula had no error.
    const Fallo& GetUltimoError() const { return m_textoError; }
    /// For who computes the same once more: as if it had not been.
    void SetUltimoError(const Fallo& error) { m_textoError = error; }
    /// For who knows already what a formula gives.
    void PonError(const Fallo& error)
    {
        if (m_evaluaciones == 0 || !error.isEmpty())
            m_textoError = error;
    }
    /// 1 when this thread has had too many formulas inside each other, so that all of them end. Who goes on with
    /// another one in their place takes it back, and sets 2 when that has not helped.
    static int& Agotadas();
    /// The last error with the formula, unless that may hold a password, and the object that it belongs to.
    Fallo GetErrorDe(const ZCFormula&, const ZCMapObjeto* objeto) const;
    /// Like `Calcular`, for a formula in JavaScript, whose error is only handed over.
    ZCDato CalcularJavaScript(const ZCFormula&, QString* error);
    /// What scripts include has changed. Any thread.
    static void OlvidaScripts();
    /// Whether the formula names only what exists and can be computed. A script is only read, never run.
    bool Verificar(const ZCFormula&, QString& error);

    // What formulas ask. A path is a field, or link fields and a field joined by "."; `ext` names a record extension of
    // the form, empty the evaluator's own record.
    virtual ZCDato RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>& argumentos);
    /// A function of an outside library. False when there is none that takes so many arguments.
    virtual bool RunFuncionDll(const ZCIdentificadorRef& libreria, const ZCIdentificadorPrimario& funcion,
                               const ZCDato* argumentos, int n, ZCDato& valor);
    /// One of another server; `donde` holds its address, the box, user and password. False without an answer.
    virtual bool RunFuncionRemota(const QList<ZCDato>& donde, const ZCIdentificadorPrimario& funcion,
                                  const QList<ZCDato>& argumentos, ZCDato& valor);
    virtual QObject* GetAppForJavaScript();
    virtual QString GetIPServidor() const;
    virtual QString GetIPCliente() const;
    virtual ZCDato GetCampo(const QString& ruta);
    virtual ZCDato GetCampo(const QString& ruta, const QString& formato);
    virtual bool IsEmptyCampo(const QString& ruta);
    virtual bool HaCambiadoCampo(const QString& ruta);
    virtual ZCDato GetOldCampo(const QString& campo);
    virtual ZCDato GetOldCampo(int campo);
    virtual ZCDato GetVariableGlobal(const ZCIdentificadorRef&);
    virtual ZCDato GetVariableGlobal(const ZCIdentificadorRef&, int indice);
    virtual void GetCampo(int campo, QString& texto) const;
    virtual const ZCMapObjeto* GetMapTabla(const ZCIdentificadorPrimario& ext);
    virtual ZCDato GetCampo(const ZCIdentificadorPrimario& ext, const QString& ruta);
    virtual ZCDato GetCampo(const ZCIdentificadorPrimario& ext, const QString& ruta, const QString& formato);
    virtual bool IsEmptyCampo(const ZCIdentificadorPrimario& ext, const QString& ruta);
    virtual bool HaCambiadoCampo(const ZCIdentificadorPrimario& ext, const QString& ruta);
    /// The record of the moment, from which plain fields are read without asking the hooks above.
    virtual const ZCRegistro* GetRegistro() const;

    // By position. Without a record the number is 0, a date or time that of now.
    void GetCampo(int campo, ZCDecimal&) const;
    void GetCampo(int campo, QDate&) const;
    void GetCampo(int campo, QTime&) const;
    void GetCampo(int campo, QDateTime&) const;
    bool IsEmptyCampo(int campo) const;
    bool HaCambiadoCampo(int campo) const;

    /// Null when there is none, or when it is an array.
    const ZCDato* GetVariableLocal(const ZCIdentificadorPrimario&);
    /// By number, 0 to 7 in the order of GetIDVariableSistema.
    virtual const ZCDato& GetVariableSistema(int n) const;
    void SetVariableSistema(int n, const ZCDato&);
    void SetVariableSistema(int n, const ZCDecimal& valor) { SetVariableSistema(n, ZCDato(valor)); }
    void SetVariableSistema(int n, unsigned int valor) { SetVariableSistema(n, ZCDato(valor)); }
    void SetVariableSistema(int n, const QString& valor) { SetVariableSistema(n, ZCDato(valor)); }

    [[noreturn]] void throwErrorCampoInexistente(const QString& campo);
    [[noreturn]] void throwErrorVariableInexistente(const QString& variable);

    // A rename, followed in one formula: the new text goes to `nueva`, only names change. False, and `nueva` untouched,
    // when the formula does not name the object; JavaScript never does.
    bool OnChangeIDVariableGlobal(const ZCFormula*, const ZCIdentificadorRef& viejo, const ZCIdentificadorRef& nuevo,
                                  ZCFormula& nueva);
    bool OnChangeIDConstante(const ZCFormula*, const ZCIdentificadorRef& viejo, const ZCIdentificadorRef& nuevo,
                             ZCFormula& nueva);
    bool OnChangeIDFuncion(const ZCFormula*, const ZCIdentificadorRef& viejo, const ZCIdentificadorRef& nuevo,
                           ZCFormula& nueva);
    bool OnChangeIDDll(const ZCFormula*, const ZCIdentificadorRef& vieja, const ZCIdentificadorRef& nuevo,
                       ZCFormula& nueva);
    /// `funcion` is the library's reference, "." and the function.
    bool OnChangeIDFuncionDll(const ZCFormula*, const ZCIdentificadorRef& funcion, const ZCIdentificadorPrimario& nuevo,
                              ZCFormula& nueva);
    bool OnChangeIDFichaExtension(const ZCFormula*, const ZCIdentificadorPrimario& viejo,
                                  const ZCIdentificadorPrimario& nuevo, ZCFormula& nueva);
    bool OnChangeIDVariableLocal(const ZCFormula*, const ZCIdentificadorPrimario& viejo,
                                 const ZCIdentificadorPrimario& nuevo, ZCFormula& nueva);
    /// `campo` is the table's reference, "." and the field. Paths are followed through the links of loaded tables.
    bool OnChangeIDCampo(const ZCFormula*, const ZCIdentificadorRef& campo, const ZCIdentificadorPrimario& nuevo,
                         ZCFormula& nueva);

    // The loaded objects that a formula names, one entry for each mention.
    /// Global variables, constants, functions and libraries. Empties the list first.
    void GetMainObjetosFormula(const ZCFormula&, QList<const ZCMapObjeto*>&);
    /// Every field on every path; needs a table.
    void GetCamposFormula(const ZCFormula&, QList<const ZCMapObjeto*>&);
    void GetVariablesLocalesFormula(const ZCFormula&, QList<const ZCMapObjeto*>&);

    /// Cuts a parameter text at its commas. Texts joined with "," give the same list, but for an empty last one.
    static void SplitParametrosFormula(const QString& texto, QList<ZCFormula>&);
    /// `\\` `\a` `\b` `\f` `\n` `\r` `\t` `\v` as in C, `\c` a double quote, `\x` and four digits a UTF-16 unit.
    static QString ConvierteSecuenciasDeEscape(const QString&);

    // The catalogue that the editors show. An index out of range gives an empty text or -1.
    /// The built-in function whose name is what stands before the first "(".
    static int AveriguaFuncion(const QChar* texto);
    /// The field function that stands there, with "(" directly behind it.
    static int AveriguaFuncionCampo(const QChar* texto);
    /// The operators and ) , : [ ]
    static bool EsDelimitador(QChar);
    static QString GetNameFunc(int);
    static QString GetDescripcionFunc(int);
    /// cut(x, [decimales])
    static QString GetSintaxFunc(int);
    static QString GetSintaxFuncCampo(int);
    static QString GetNameCarpeta(int);
    static int GetFirstFuncionCarpeta(int);
    static int GetLastFuncionCarpeta(int);
    static ushort GetUnicodeOperador(int);
    static QString GetDescripcionOperador(int);
    static QString GetIDVariableSistema(int);
    static QString GetDescripcionVariableSistema(int);
    static QString GetNombreFuncionJavaScriptVariableSistema(int);

private:
    struct Enlace;
    struct Hilo;

    bool Evalua(const FormulaCompilada&, ZCDato& resultado);
    void Ejecuta(const FormulaCompilada&, ZCDato& resultado, const Hilo&);
    void Resuelve(const FormulaCompilada&);
    const Enlace* Enlaza(const FormulaCompilada&);
    void Avisa(const FormulaCompilada&) const;

    ZCRunVariables* VariablesDe(const ZCIdentificadorPrimario&);
    void LeePalabra(const FormulaCompilada&, int palabra, ZCDato& valor);
    void LeeElemento(const FormulaCompilada&, int palabra, ZCDato& indice);
    void LeeConstante(const ZCIdentificadorRef&, ZCDato& valor);
    void FuncionDeCampo(const FormulaCompilada&, int ruta, int funcion, const ZCDato* argumentos, ZCDato& valor);
    void LlamaExterna(const FormulaCompilada&, int paso, const ZCDato* argumentos, ZCDato& valor);
    ZCDato Muestra(const ZCMapObjeto* tabla, const QString& ruta);
    int CampoPropio(const ZCRegistro&, const QString& ruta);

    const ZCRegistro* m_registro = nullptr;
    Fallo m_textoError;
    int m_evaluaciones = 0;      ///< calls of Calcular inside each other on this evaluator
    bool m_muestraLeida = false; ///< a sample stood for a value
    std::unique_ptr<ZCRunVariables> m_variablesPropias;
    std::vector<std::unique_ptr<Enlace>> m_enlaces; ///< the formula used last comes first
    ZCDato m_variablesSistema[8];
};

/// An error of a formula: output 3, unless the user knows it, and the debug error log.
void SendMensajeErrorFormula(const Fallo&);
