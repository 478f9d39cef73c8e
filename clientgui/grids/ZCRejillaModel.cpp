#include "clientgui/grids/ZCRejillaModel.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/TextoVisible.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"

#include <QLocale>

namespace {

/// As people write it: 1234.5 with two decimals is 1.234,50.
QString NumeroLocal(const ZCDecimal& numero, int decimales)
{
    const QLocale local;
    QString texto = numero.toString(decimales, false);
    const bool negativo = texto.startsWith(QLatin1Char('-'));
    if (negativo)
        texto.remove(0, 1);
    int punto = texto.indexOf(QLatin1Char('.'));
    if (punto < 0)
        punto = texto.size();
    else
        texto[punto] = local.decimalPoint();
    for (int i = punto - 3; i > 0; i -= 3)
        texto.insert(i, local.groupSeparator());
    return negativo ? local.negativeSign() + texto : texto;
}

QString TextoDeCelda(const ZCMapObjeto* columna, const ZCDato& valor)
{
    const ZCMapObjeto* campo = GetMapCampoContenidoColumna(columna);
    const ZCDecimal* numero = valor.GetNumero();
    // Codes and years are no quantities.
    if (!numero || !campo || GetDecimalesCampo(campo) == 0)
        return TextoVisible(valor);
    return NumeroLocal(*numero, GetDecimalesCampo(campo));
}

} // namespace

ZCRejillaModel::ZCRejillaModel(QObject* padre) : ZCMapRejillaModel(padre)
{
    m_lee.setSingleShot(true);
    m_lee.setInterval(0);
    connect(&m_lee, &QTimer::timeout, this, [this] { Puerta([this] { LeePedidas(); }); });
}

void ZCRejillaModel::SetProcesador(ZCProcesadorListaClient* procesador)
{
    beginResetModel();
    m_procesador = procesador;
    m_filas.clear();
    m_pMapRejilla = procesador->m_pMOMain;
    m_cabeceras.clear();
    for (int i = 0; i < columnCount(); ++i)
        m_cabeceras.append(procesador->CalcularFormula(GetContenidoCabeceraColumna(GetColumna(i))).GetTexto());
    endResetModel();
}

void ZCRejillaModel::Recarga()
{
    beginResetModel();
    m_filas.clear();
    m_primeraPedida = m_ultimaPedida = -1;
    endResetModel();
}

zdir ZCRejillaModel::GetDir(int fila) const
{
    return fila >= 0 && fila < rowCount() ? m_procesador->GetTabladir().at(fila) : 0;
}

int ZCRejillaModel::rowCount(const QModelIndex& padre) const
{
    return padre.isValid() || !m_procesador ? 0 : int(m_procesador->GetTabladir().count());
}

QVariant ZCRejillaModel::data(const QModelIndex& indice, int rol) const
{
    if (rol != Qt::DisplayRole || !indice.isValid())
        return ZCMapRejillaModel::data(indice, rol);
    const auto fila = m_filas.constFind(GetDir(indice.row()));
    if (fila != m_filas.constEnd())
        return fila->value(indice.column());
    m_primeraPedida = m_primeraPedida < 0 ? indice.row() : qMin(m_primeraPedida, indice.row());
    m_ultimaPedida = qMax(m_ultimaPedida, indice.row());
    m_lee.start();
    return QStringLiteral("...");
}

QVariant ZCRejillaModel::headerData(int seccion, Qt::Orientation orientacion, int rol) const
{
    if (orientacion == Qt::Horizontal && rol == Qt::DisplayRole)
        return m_cabeceras.value(seccion);
    return ZCMapRejillaModel::headerData(seccion, orientacion, rol);
}

void ZCRejillaModel::LeePedidas()
{
    const int primera = std::exchange(m_primeraPedida, -1);
    const int ultima = qMin(std::exchange(m_ultimaPedida, -1), rowCount() - 1);
    if (primera < 0 || ultima < primera)
        return;
    const int columnas = columnCount();
    const int posicion = m_procesador->GetPosicion();
    int leidas = primera;
    for (int fila = primera; fila <= ultima; ++fila) {
        if (fila >= leidas)
            leidas = qMax(fila + 1, int(m_procesador->OptimizaLecturas(fila)));
        const zdir dir = GetDir(fila);
        QVector<QString> textos(columnas);
        if (dir && !m_filas.contains(dir) && m_procesador->LeerFicha(dir)) {
            for (int i = 0; i < columnas; ++i) {
                const ZCMapObjeto* columna = GetColumna(i);
                textos[i] = TextoDeCelda(columna, m_procesador->CalcularFormula(GetContenidoCuerpoColumna(columna)));
            }
        }
        if (!m_filas.contains(dir))
            m_filas.insert(dir, textos);
    }
    m_procesador->SetPosicion(posicion);
    emit dataChanged(index(primera, 0), index(ultima, columnas - 1));
}

#include "moc_ZCRejillaModel.cpp"
