#pragma once

#include "core/model/ZCFormula.h"
#include "core/values/ZCDato.h"

#include <QVector>

#include <algorithm>

/// Why a formula cannot be computed, as far as its text tells. The message is made when it is asked for, in the
/// language of that moment.
struct ErrorFormula
{
    enum Clase : quint8 {
        ninguno,
        simboloDesconocido,
        campoInexistente,
        variableInexistente,
        constanteInexistente,
        funcionInexistente,
        libreriaInexistente,
        numeroDeParametros,
        faltaOperando,
        faltaCerrar,
        sinRespuesta,
        sinRespuestaATiempo,
        demasiadoAnidadas,
        signoRepetido
    };
    Clase clase = ninguno;
    /// The sign or name at fault; never a literal, which may be a password.
    QString nombre;

    explicit operator bool() const { return clase != ninguno; }
    QString GetTexto() const;
};

/// What a formula's text says, worked out once: its kind, the names in it and the steps that compute it, in postfix
/// order for a stack of values. It depends on the text alone and never changes, so all copies of the formula and all
/// threads share it; the last to let go of it deletes it.
class FormulaCompilada
{
public:
    enum Codigo : quint8 {
        // Put a value on the stack: entry `i` of `literales`, `rutas`, `palabras` or `referencias`.
        literal,
        campo, ///< with n = 1 a blank behind an empty link stays one; else it is the empty value of its type
        palabra,
        variableGlobal,
        constante,
        // The same with the index that lies on top.
        elementoLocal,
        elementoGlobal,
        // Take `n` arguments. `i` is the function's number, or the entry of `rutas` or `referencias`.
        funcion,
        funcionCampo,
        funcionProceso,
        funcionDll,
        funcionRemota,
        // Two values become one, in the order of the operators' catalogue.
        suma,
        resta,
        producto,
        cociente,
        resto,
        igual,
        distinto,
        mayor,
        menor,
        mayorIgual,
        menorIgual,
        cocienteDiez, ///< divides by 10^i
        negacion,
        condicion, ///< makes the top 1 or 0
        // Jumps to step `i`.
        salta,
        saltaSiFalso, ///< always takes the value off
        decideFalso,  ///< "&": a top that does not hold becomes 0 and decides; else it is taken off
        decideCierto, ///< "|": a top that holds becomes 1 and decides; else it is taken off
        saltaSiLleno, ///< takes an empty value off
        eligeOtro,    ///< unless the top is the number `n`; takes it off when it is
        sinEleccion,  ///< error of function `i`: it has no value at that position
        intenta,      ///< an error from here to `intentado` goes on at step `i`
        intentado,
        finito ///< error of function `i`, argument `n`, when the top is an infinity or no number at all
    };
    struct Paso
    {
        Codigo codigo;
        quint8 funcionCampo;
        quint16 n;
        qint32 i;
    };
    static_assert(sizeof(Paso) == 8, "steps are many");

    /// A field as the hooks take it.
    struct Ruta
    {
        ZCIdentificadorPrimario extension;
        QString texto;
        QString escrita;               ///< as messages name it
        ZCIdentificadorPrimario campo; ///< of the evaluator's own table; empty when the path goes through a link
    };
    /// A word that is no number: a local variable, else a system variable.
    struct Palabra
    {
        ZCIdentificadorPrimario id;
        int sistema;
        QString texto;
    };
    struct Referencia
    {
        ZCIdentificadorRef ref;
        ZCIdentificadorPrimario funcion; ///< of a library or a server
    };

    /// The form of a text; the caller gives it back with Suelta. Texts met lately on this thread are not compiled
    /// again.
    static const FormulaCompilada* De(const QString& texto);
    void Toma() const { m_usos.fetch_add(1, std::memory_order_relaxed); }
    void Suelta() const;

    ZCFormula::ETipo tipo = ZCFormula::otra;
    QString compacto;
    QList<ZCIdentificadorPrimario> campos;
    QList<ZCIdentificadorRef> variablesGlobales;
    ErrorFormula error;

    QVector<Paso> pasos;
    int alturaPila = 0;
    QVector<ZCDato> literales;
    QVector<Ruta> rutas;
    QVector<Palabra> palabras;
    QVector<Referencia> referencias;

    /// Whether it may read other records, by a link or in a script.
    bool LeeOtrasFichas() const
    {
        return tipo == ZCFormula::javaScript ||
               std::any_of(rutas.cbegin(), rutas.cend(), [](const Ruta& ruta) { return ruta.campo.IsEmpty(); });
    }

    /// Whether it runs what others have written: a script or a function.
    bool EjecutaOtras() const
    {
        return tipo == ZCFormula::javaScript || std::any_of(pasos.cbegin(), pasos.cend(), [](const Paso& paso) {
                   return paso.codigo >= funcionProceso && paso.codigo <= funcionRemota;
               });
    }

    /// The error told last (a hash) and when (seconds).
    mutable std::atomic<quint64> ultimoAviso{0};

private:
    friend class CompiladorFormula;
    FormulaCompilada() = default;
    ~FormulaCompilada() = default;

    mutable std::atomic<int> m_usos{1};
};

/// Reads the forms of numbers in formulas: digits with a point, 0x and 0b. False for any other word.
bool LeeNumeroFormula(const QString& palabra, ZCDecimal&);
/// The reference as written, its object part in capitals; empty when no object can have that name.
ZCIdentificadorRef LeeReferenciaFormula(const QString& texto);
/// Empty when the word holds a character that no identifier has.
ZCIdentificadorPrimario LeeIdentificadorFormula(const QString& texto);
