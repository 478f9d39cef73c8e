#pragma once

#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/dialogs/IndiceBuscado.h"

#include <QDialog>
#include <QElapsedTimer>
#include <QPointer>
#include <QTimer>

#include <functional>
#include <memory>
#include <vector>

class QComboBox;
class QLabel;
class QLineEdit;
class QPushButton;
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
    /// A row that is being written in the grid is stored first, or the dialog stays.
    void done(int resultado) override;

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
    /// What was typed a moment ago, before something depends on it.
    void BuscaYa();
    void Senala(const FichaBuscada&, std::function<bool()> hayOtra);
    /// Whether Return may take the row that the grid is on, and says why not: the person has gone there, or what he has
    /// typed names it. Of several that it may name he has to see the row first.
    bool EsLaPedida();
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
    QLabel* m_reparo; ///< why Return takes no record
    QPushButton* m_aceptar = nullptr;
    QPointer<ZCPVControl> m_rejilla;
    QTimer m_espera;
    QString m_dicho;         ///< why the last search has failed
    QByteArray m_comienzo;   ///< of the keys in the list
    bool m_hayLista = false; ///< it is that of the index
    FichaBuscada m_hallada;
    std::function<bool()> m_hayOtra; ///< that answers as well
    QElapsedTimer m_senalada;        ///< since the grid is on it
    bool m_aMano = false;            ///< the person has gone to the row where the grid is
};
