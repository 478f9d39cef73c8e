#include "basegui/grid/GridFilter.h"

#include "basegui/editors/ZCNumeroTexto.h"
#include "basegui/grid/GridModelController.h"

#include <QLocale>

#include <algorithm>

namespace Qtitan {

/// A day that was typed stands for all its moments, and a minute for its seconds, which nobody sees.
static QVariant ComoSeEscribe(const QVariant& valor, const QVariant& escrito)
{
    if (valor.type() == QVariant::DateTime && escrito.type() == QVariant::Date)
        return valor.toDate();
    if (valor.type() != escrito.type() || escrito.toTime().second())
        return valor;
    const int segundo = valor.toTime().second();
    switch (int(valor.type())) {
    case QMetaType::QDateTime: return valor.toDateTime().addSecs(-segundo);
    case QMetaType::QTime: return valor.toTime().addSecs(-segundo);
    default: return valor;
    }
}

/// Cells fill up their decimals and part no thousands: "21,90" finds 21.9, and "1234" finds 1234.5. As in number
/// fields, the point of a keypad will do as well.
static bool ContieneCifras(double valor, QString cifras)
{
    cifras.remove(QLatin1Char(' ')); // some languages part thousands so
    const QChar miles = QLocale().groupSeparator();
    const int signo = qMax(cifras.lastIndexOf(QLatin1Char('.')), cifras.lastIndexOf(QLatin1Char(',')));
    const int detras = cifras.size() - signo - 1;
    const bool conDecimales = signo >= 0 && (cifras.at(signo) != miles || detras != 3);
    for (const QChar c : {QChar('.'), QChar(','), miles})
        cifras.remove(c);
    if (conDecimales)
        cifras.insert(cifras.size() - detras, QLatin1Char('.'));
    const ZCNumeroTexto numero = ZCNumeroTexto::DeDouble(valor);
    return numero.GetTexto(qMax(conDecimales ? detras : 0, numero.GetDecimales())).contains(cifras);
}

bool GridFilterValueCondition::Cumple(const QVariant& valor) const
{
    const bool vacio = valor.isNull() || valor.toString().isEmpty();
    switch (m_operador) {
    case Vacio: return vacio;
    case NoVacio: return !vacio;
    case Contiene: {
        const QString buscado = GridModelController::claveDeTexto(m_valor.toString());
        return valor.type() == QVariant::Double
                   ? ContieneCifras(valor.toDouble(), buscado)
                   : GridModelController::claveDeTexto(GridModelController::TextoDe(valor)).contains(buscado);
    }
    default: break;
    }
    // It was typed when the first row had no value, or kept when the column still gave texts.
    const QVariant leido = !vacio && m_valor.type() == QVariant::String
                               ? GridModelController::LeeValor(m_valor.toString(), valor)
                               : m_valor;
    const int orden = GridModelController::Compara(ComoSeEscribe(valor, leido), leido.isValid() ? leido : m_valor);
    switch (m_operador) {
    case Igual: return orden == 0;
    case Distinto: return orden != 0;
    case MayorOIgual: return !vacio && orden >= 0;
    default: return !vacio && orden <= 0;
    }
}

void GridFilter::clear()
{
    if (m_condiciones.isEmpty())
        return;
    m_condiciones.clear();
    m_control.Pide(true);
}

void GridFilter::Pon(const GridFilterValueCondition& condicion)
{
    const auto suya = std::find_if(m_condiciones.begin(), m_condiciones.end(),
                                   [&](const auto& otra) { return otra.column() == condicion.column(); });
    if (suya == m_condiciones.end())
        m_condiciones << condicion;
    else
        *suya = condicion;
    m_control.Pide(true);
}

void GridFilter::Quita(int columna)
{
    for (int i = m_condiciones.size() - 1; i >= 0; --i)
        if (m_condiciones.at(i).column() == columna) {
            m_condiciones.removeAt(i);
            m_control.Pide(true);
        }
}

} // namespace Qtitan
