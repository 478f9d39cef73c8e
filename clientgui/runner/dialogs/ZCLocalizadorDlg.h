#pragma once

#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/IndiceBuscado.h"

#include <QDialog>
#include <QPointer>
#include <QTimer>

#include <memory>
#include <vector>

class QComboBox;
class QLineEdit;
class QStackedWidget;
class ZCPVControl;

/// Finds one record of a table while the user types: an index is chosen, a text or a small form says what is looked
/// for, and a grid follows.
class ZCLocalizadorDlg : public QDialog
{
    Q_OBJECT
public:
    explicit ZCLocalizadorDlg(QWidget* padre);
    ~ZCLocalizadorDlg() override;

    /// False when table or grid are missing. The processor computes the formulas; it outlives the dialog. The error of
    /// a formula without which the first index finds nothing is thrown.
    bool Init(ZCProcesador*, const ZCMapObjeto* localizador);
    /// On the record that was chosen, an empty one without it; the caller's.
    ZCProcesadorFicha* CrearProcesadorFichaSalida();

    bool eventFilter(QObject*, QEvent*) override;

private:
    struct Entrada
    {
        IndiceBuscado indice;
        QPointer<ZCPVControl> formulario; ///< null for the line of text
    };

    void AddEntrada(const ZCMapObjeto* objeto);
    ZCPVControl* CreaFormulario(const IndiceBuscado&);
    const Entrada* GetEntrada() const;
    ZCProcesadorFicha* GetTecleado(const Entrada&) const;
    void MuestraIndice();
    void OnIndiceChanged();
    void OnEspera();
    void OnCambio();
    void Busca();
    /// With the record that the grid is on by what has been typed so far.
    void Acepta();
    void PonLista(const ZCTabladir&);
    bool MueveRejilla(int tecla);

    ZCProcesador* m_procesador = nullptr;
    const ZCMapObjeto* m_tabla = nullptr;
    ZCMainSucursalRunData* m_datos = nullptr;
    QPointer<ZCProcesadorListaClient> m_lista; ///< the grid's
    std::vector<Entrada> m_entradas;
    QComboBox* m_indices;
    QStackedWidget* m_paginas;
    QLineEdit* m_texto;
    QPointer<ZCPVControl> m_rejilla;
    QTimer m_espera;
    QString m_dicho;         ///< why the last search has failed
    QByteArray m_comienzo;   ///< of the keys in the list
    bool m_hayLista = false; ///< it is that of the index
};
