#pragma once

#include "core/values/ZCDecimal.h"

#include <QWidget>

class QGridLayout;
class QLineEdit;
class ZCCalcuBoton;

/// A pocket calculator with 34 digits and a memory, worked with the mouse or the keyboard. What is not defined shows
/// "####". "×" and "÷" come before "+" and "-".
class ZCCalculadoraWidget : public QWidget
{
    Q_OBJECT
public:
    explicit ZCCalculadoraWidget(QWidget* padre = nullptr);

    QString GetTexto() const;

    /// With a key for the sign beside the point. Like that of the square, it can be typed where it is not shown.
    void LayoutEstandar(bool conSigno);

protected:
    void keyPressEvent(QKeyEvent* evento) override;

private:
    enum EOperador { Ninguno, Suma, Resta, Producto, Division };

    void CreaTeclas();
    ZCDecimal Lee() const;
    void Muestra(const ZCDecimal& valor);
    void Reinicia();
    void Falla();

    void Digito(int digito);
    void Punto();
    void Retrocede();
    void BorraEntrada();
    /// False, with the fault shown, when the operation is not defined.
    bool Calcula(const ZCDecimal& operando, EOperador operador);
    void SumaOResta(EOperador operador);
    void MultiplicaODivide(EOperador operador);
    /// Does what was waiting; the result is in the additive accumulator.
    bool TerminaPendientes();
    void Igual(bool porcentaje);
    void Raiz();
    void Inverso();
    void CambiaSigno();
    void Cuadrado();
    void GuardaEnMemoria(bool sumando);

    QLineEdit* m_visor;
    QList<ZCCalcuBoton*> m_teclas;
    ZCCalcuBoton *m_cero, *m_punto, *m_signo;
    ZCDecimal m_memoria;
    ZCDecimal m_suma;     ///< result of the additions so far
    ZCDecimal m_producto; ///< result of the multiplications so far
    EOperador m_sumaPendiente = Ninguno;
    EOperador m_productoPendiente = Ninguno;
    bool m_espera = true; ///< the next digit begins a number
    bool m_fallo = false;
};
