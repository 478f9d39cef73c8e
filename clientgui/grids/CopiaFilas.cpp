/*
 * Puts the text of a grid on the clipboard when its table gets the copy shortcut. The key filter
 * calls Copia, which goes by the number of marked rows: below two it takes the bare text of one
 * cell, from two on it builds a line per row. Columns and texts come on both ways from the
 * functions handed to the constructor. The clipboard is written last, so a copy broken off leaves
 * its former content.
 */
#include "clientgui/grids/CopiaFilas.h"

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/process/ProgresoDeLista.h"
#include "core/values/Lectura.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QClipboard>
#include <QKeyEvent>

CopiaFilas::CopiaFilas(ZCPVControlLista& vista, QAbstractItemView& tabla, Columnas columnas, Texto texto)
    : QObject(&tabla), m_vista(vista), m_tabla(tabla), m_columnas(std::move(columnas)), m_texto(std::move(texto))
{
    tabla.installEventFilter(this);
}

bool CopiaFilas::eventFilter(QObject*, QEvent* evento)
{
    if (evento->type() != QEvent::KeyPress || !static_cast<QKeyEvent*>(evento)->matches(QKeySequence::Copy))
        return false;
    Puerta([this] { Copia(); });
    // Eaten even when nothing was copied, or QAbstractItemView would go on to copy the current
    // cell by itself.
    return true;
}

void CopiaFilas::Copia() const
{
    ZCTabladir elegidas;
    m_vista.GetMultiSeleccion(elegidas);
    const QVector<int> columnas = m_columnas(elegidas.count() > 1);
    if (elegidas.count() < 2) {
        const QModelIndex actual = m_tabla.currentIndex();
        const int fila =
            elegidas.count() ? m_vista.GetLista()->GetTabladir().LocalizarDir(elegidas.at(0)) : actual.row();
        // The cursor may stand in a column that has been hidden since.
        const int columna = columnas.contains(actual.column()) ? actual.column() : columnas.value(0, -1);
        // Without columns in sight columna is -1, and the clipboard stays as it is.
        if (actual.isValid() && columna >= 0)
            QApplication::clipboard()->setText(m_texto(fila, columna));
        return;
    }
    const std::unique_ptr<ZCProcesador> copia(m_vista.GetLista()->DuplicarProcesador());
    auto& lista = static_cast<ZCProcesadorLista&>(*copia);
    const ZCTabladir todas = m_vista.GetLista()->GetTabladir();
    // Both run in the order shown: with rows 4, 2, 7 in sight and 2 and 7 marked, filas is {2, 7}.
    // Then i = 1 means row 7 for m_texto, but position 1 in the shortened list.
    QVector<int> filas;
    QVector<quint32> dirs;
    for (const int fila : m_vista.GetMostradas()) {
        if (elegidas.Contiene(todas.at(unsigned(fila)))) {
            filas << fila;
            dirs << todas.at(unsigned(fila));
        }
    }
    elegidas.SetDirs(dirs);
    lista.SetTabladir(elegidas);
    ProgresoDeLista progreso(lista, ZCPVControlLista::tr("Copiando %1 %2..."));
    QStringList lineas;
    unsigned int leidas = 0;
    const Lectura lectura;
    for (int i = 0; i < filas.size(); ++i) {
        if (!progreso.Sigue(unsigned(i)) || !lectura.Completa())
            return;
        // leidas is the first position not yet read ahead: if the call at 0 returns 50, the next
        // one comes at 50.
        if (unsigned(i) >= leidas)
            leidas = lista.OptimizaLecturas(unsigned(i));
        QStringList celdas;
        for (const int columna : columnas) {
            QString texto = m_texto(filas.at(i), columna);
            // Several lines in one cell, or what a spreadsheet would take for the beginning of one.
            if (texto.contains(QLatin1Char('\n')) || texto.contains(QLatin1Char('\t')) || texto.startsWith('"'))
                texto = '"' + texto.replace('"', QLatin1String("\"\"")) + '"';
            // "A" x goes out as """A"" x", while 5" meets none of the conditions and stays.
            celdas << texto;
        }
        lineas << celdas.join('\t');
    }
    if (lectura.Completa()) // of what is missing the session tells
        QApplication::clipboard()->setText(lineas.join('\n') + '\n');
}
