#pragma once

#include "core/formula/FormulaCompilada.h"
#include "core/formula/LexicoFormula.h"

#include <QSet>

struct FuncionFormula;

/// Reads a text from left to right and writes the steps as it goes. Errors are thrown as ErrorFormula.
class CompiladorFormula
{
public:
    static const FormulaCompilada* Compila(const QString& texto);

private:
    using F = FormulaCompilada;
    using L = LexicoFormula;

    CompiladorFormula(FormulaCompilada& f, const QString& texto) : m_f(f), m_lexico(texto) {}

    void Formula();
    void Nombres();
    void Clasifica();
    void Expresion(int nivel);
    void ConSigno();
    void Valor();
    void Campo(bool deExtension);
    void FuncionDeCampo(int ruta);
    void Indice(F::Codigo sinIndice, F::Codigo conIndice, int i);
    void Llamada();
    void LlamadaExterna();
    int Argumentos(const FuncionFormula* = nullptr);
    void Argumento();
    void LlamadaPerezosa(int numero);
    void Finito(int funcion, int parametro);
    void Cierra(L::Clase clase, const QString& abierto);

    void Avanza()
    {
        m_anterior = Muestra();
        m_pieza = m_lexico.Siguiente();
    }
    QString Texto() const { return m_lexico.GetTexto(m_pieza).toString(); }
    QString Muestra() const;
    [[noreturn]] void NoEncaja() const;
    void Entra();
    void Sale() { --m_profundidad; }

    /// `efecto`: by how much the step changes the height of the stack.
    int Paso(F::Codigo codigo, int i, int n, int efecto);
    void Literal(const ZCDato&);
    void Apunta(int salto) { m_f.pasos[salto].i = m_barrera = m_f.pasos.size(); }
    bool SonLiterales(int n) const;
    void Opera(F::Codigo);
    void DejaBlanco();
    void Niega();
    void Pliega(const FuncionFormula&, int n);
    void AnadeCampo(const ZCIdentificadorPrimario&);
    void CamposDeScript(const QString& texto);

    FormulaCompilada& m_f;
    LexicoFormula m_lexico;
    QSet<ZCIdentificadorPrimario> m_campos; ///< those of the form, to find them at once
    L::Pieza m_pieza;
    QString m_anterior; ///< the sign or name before the present one
    int m_piezas = 0;
    int m_profundidad = 0;
    int m_altura = 0;
    int m_barrera = 0; ///< steps before it are the target of a jump and stay as they are
};
