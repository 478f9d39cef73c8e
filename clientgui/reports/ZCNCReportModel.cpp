/*
 * Gives a report the records of a list as rows and formulas as columns. The report asks for its
 * columns with setHeaderData, and Init binds the list; whichever comes second, each column is
 * resolved against the table of the list. The list stands on one record at a time, so flags and
 * data first go through LeeFila, which moves it to the row and remembers which one that is. A
 * value is then read as a field with its own type or computed as the text of a formula.
 */
#include "clientgui/reports/ZCNCReportModel.h"

#include "basegui/reports/NCReport.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/CalculaOFalla.h"
#include "core/records/ZCCampoObjeto.h"

#include <QImage>

#include <algorithm>

static const QLatin1String columnaNumero("dwDir");

ZCNCReportModel::ZCNCReportModel(QObject* padre) : ZCModel(padre) {}

ZCNCReportModel::~ZCNCReportModel() { Suelta(); }

// Frees the list only if it was handed over with `suyo`. The pointer is emptied in both cases, so
// a second call does nothing.
void ZCNCReportModel::Suelta()
{
    if (m_suya && m_lista)
        LiberaProcesador(m_lista);
    m_lista = nullptr;
}

bool ZCNCReportModel::Init(ZCProcesadorListaClient* lista, bool suyo)
{
    beginResetModel();
    // Given the same list again, it must not be freed, as it is used right below.
    if (lista != m_lista)
        Suelta();
    m_lista = lista;
    m_suya = suyo;
    // Forgotten even for the same list: the row numbers may stand for other records now.
    m_leida = -1;
    m_preparadas = 0;
    // The columns outlive the list, but their paths depend on its table. Without a list the paths
    // are empty.
    for (Columna& columna : m_columnas)
        Resuelve(columna);
    endResetModel();
    return true;
}

void ZCNCReportModel::SetTabladir(const ZCTabladir& lista)
{
    if (!m_lista)
        return;
    beginResetModel();
    // The list and its table stay, so the columns need not be resolved again; only what is known
    // of the rows is dropped.
    m_lista->SetTabladir(lista);
    m_leida = -1;
    m_preparadas = 0;
    endResetModel();
}

int ZCNCReportModel::rowCount(const QModelIndex& padre) const
{
    return m_lista && !padre.isValid() ? int(m_lista->GetTabladir().count()) : 0;
}

int ZCNCReportModel::columnCount(const QModelIndex&) const { return int(m_columnas.size()); }

QVariant ZCNCReportModel::headerData(int seccion, Qt::Orientation, int) const
{
    return seccion >= 0 && seccion < columnCount() ? QVariant(m_columnas[size_t(seccion)].nombre) : QVariant();
}

bool ZCNCReportModel::setHeaderData(int, Qt::Orientation, const QVariant& formula, int)
{
    const QString nombre = formula.toString();
    const bool esta = std::any_of(m_columnas.begin(), m_columnas.end(),
                                  [&](const Columna& columna) { return columna.nombre == nombre; });
    if (!esta) {
        m_columnas.push_back({nombre, ZCFormula(nombre), {}});
        // If the list is already there, nobody else would resolve this column; if not, Init does
        // it later.
        Resuelve(m_columnas.back());
    }
    return true;
}

void ZCNCReportModel::Resuelve(Columna& columna) const
{
    columna.ruta.clear();
    if (m_lista && columna.nombre != columnaNumero &&
        GetCampoFormula(columna.formula, m_lista->GetTabla(), columna.especial))
        columna.ruta = columna.formula.GetTextoCompacto().mid(1);
    if (columna.especial) // the name or picture of an item is no field on the way
        columna.ruta.truncate(columna.ruta.lastIndexOf(QLatin1Char('.')));
}

bool ZCNCReportModel::LeeFila(int fila) const
{
    if (m_leida == fila)
        return true;
    // Set before reading, so that after a failure no row passes for the one that was read.
    m_leida = -1;
    const auto posicion = unsigned(fila);
    // The list prepares its readings in stretches. If it answers 50 for row 0, rows 1 to 49 go
    // without another call, and row 50 asks for the next stretch.
    if (posicion >= m_preparadas)
        m_preparadas = m_lista->OptimizaLecturas(posicion);
    const zdir n = m_lista->GetTabladir().at(posicion);
    if (n == 0 || !m_lista->LeerFicha(n))
        return false;
    m_leida = fila;
    return true;
}

Qt::ItemFlags ZCNCReportModel::flags(const QModelIndex& indice) const
{
    // Asking for the flags reads the record of the row, so data for the same row finds it already
    // there.
    return indice.row() >= 0 && indice.row() < rowCount() && !LeeFila(indice.row()) ? Qt::NoItemFlags
                                                                                    : ZCModel::flags(indice);
}

QVariant ZCNCReportModel::data(const QModelIndex& indice, int papel) const
{
    if ((papel != Qt::EditRole && papel != NCReport::rolCodigo) || indice.row() < 0 || indice.row() >= rowCount() ||
        indice.column() < 0 || indice.column() >= columnCount())
        return {};
    if (!LeeFila(indice.row()))
        return {};
    const Columna& columna = m_columnas[size_t(indice.column())];
    if (papel == NCReport::rolCodigo)
        return CodigoEntero(columna);
    if (columna.nombre == columnaNumero)
        return m_lista->GetClientFicha()->GetDir();
    // Without a path there is no field whose type could be kept, so the result is text.
    return columna.ruta.isEmpty() ? QVariant(CalculaOFalla(*m_lista, columna.formula, m_lista->GetTabla()).GetTexto())
                                  : Lee(columna);
}

/// None for a value that stands for itself.
QVariant ZCNCReportModel::CodigoEntero(const Columna& columna) const
{
    const QStringList caminos = columna.ruta.isEmpty() || columna.especial
                                    ? QStringList()
                                    : GetCaminosDelCodigo(m_lista->GetTabla(), columna.ruta);
    if (caminos.size() < 2)
        return {};
    QStringList partes;
    for (const QString& camino : caminos)
        partes << CalculaOFalla(*m_lista, ZCFormula(QLatin1Char('#') + camino), m_lista->GetTabla()).GetTexto();
    // The null character keeps the parts apart: "1" and "23" would otherwise give the same code as
    // "12" and "3".
    return partes.join(QChar(0));
}

/// A field with the type that it has in its table.
QVariant ZCNCReportModel::Lee(const Columna& columna) const
{
    int i = -1;
    // Follows the path from the current record to the one that holds the field and puts the
    // field's position in `i`. That record may be of another table, so the field is looked up in
    // its own design.
    auto* ficha = qobject_cast<ZCClientFicha*>(m_lista->GetClientFicha()->Sigue(columna.ruta, i));
    const ZCDisenoTabla::Campo* campo = ficha ? ficha->GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    if (!campo)
        return QString();
    if (columna.especial)
        return LeeItem(*ficha, i, columna.especial == 1);
    if (campo->EsObjeto() && campo->objeto == coDibujo) {
        const ZCCampoObjeto* dibujo =
            ficha->LoadCampoObjeto(campo->id) ? ficha->GetRegistro()->GetCampoObjeto(campo->id) : nullptr;
        constexpr int lado = 2000; // the width of a page
        const QImage imagen = dibujo ? ImagenVisible(*dibujo, lado) : QImage();
        // A picture that is missing or cannot be shown gives an empty text, not an invalid value.
        return imagen.isNull() ? QVariant(QString()) : QVariant(imagen);
    }
    QVariant valor;
    CalculaOFalla(*m_lista, columna.formula, m_lista->GetTabla()).GetVariant(valor);
    // Turned into a real bool, whatever type the formula has left in the variant.
    return campo->tipo == tcBooleano ? QVariant(valor.toBool()) : valor;
}

#include "moc_ZCNCReportModel.cpp"
