#pragma once

#include <QToolBar>

class ZNumberSpinBox;
class QLabel;

/// Leafs through numbered pages: first, previous, a number to type, next, last.
class ZCPaginadorToolbar : public QToolBar
{
    Q_OBJECT
public:
    enum EBotones { Primera = 1, Anterior = 2, Numero = 4, Total = 8, Siguiente = 16, Ultima = 32, Todos = 255 };

    /// The current page counts from 1.
    ZCPaginadorToolbar(quint32 nPaginas, QWidget* pParent, quint32 nActual = 1, quint32 nBotones = Todos);

    quint32 GetPaginaActual() const { return m_nActual; }
    quint32 GetTotalPaginas() const { return m_nTotal; }
    /// Does not emit `numPaginaChanged`.
    void SetPaginaActual(quint32 nPagina);
    void SetTotalPaginas(quint32 nPaginas);

signals:
    /// The user went to a page.
    void numPaginaChanged(quint32 nPagina);

private:
    void VeA(quint32 nPagina);
    void Actualiza();

    quint32 m_nTotal;
    quint32 m_nActual;
    QAction* m_pPrimera;
    QAction* m_pAnterior;
    QAction* m_pSiguiente;
    QAction* m_pUltima;
    ZNumberSpinBox* m_pNumero;
    QLabel* m_pTotal;
};
