#pragma once

#include "basegui/app/ZCView.h"
#include "core/model/ZCMapCaja.h"

#include <QPointer>
#include <QWidget>

class QCheckBox;
class QComboBox;
class QLabel;
class QLineEdit;
class QPushButton;
class ZCEditScript;
class ZCFoundInFilesModel;
class ZCFoundInMapObjetosModel;
class ZCTreeView;

/// One panel for all searches: in the script in front, in all scripts of the box, in its objects.
class ZCPanelBuscar : public QWidget, public ZCView
{
    Q_OBJECT
public:
    enum EDonde { enEsteScript, enScripts, enObjetos };

    explicit ZCPanelBuscar(QWidget* parent = nullptr);

    void SetCaja(ZCMapCaja*);
    /// The script window in front; null for none.
    void SetEditor(ZCEditScript*);

    /// Takes the keyboard, and for the text what is selected in the script. Escape gives the keyboard back.
    void Abre();
    void Siguiente();
    void Anterior();

    /// After an undo the places are others.
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

signals:
    void lugarEnFichero(const QString& senda, int linea, int columna, int longitud);
    /// An event handler, when the line is not 0.
    void lugarEnObjeto(ZCMapObjeto* objeto, int linea, int columna, int longitud);

protected:
    bool eventFilter(QObject*, QEvent*) override;

private:
    EDonde GetDonde() const;
    Qt::CaseSensitivity GetMayusculas() const;
    void Busca();
    void Reemplaza();
    void Va(const QModelIndex&);
    void Avanza(int paso);
    void CambiaDonde();
    void BuscaOtraVez();
    void PonResultado(const QString&);
    void PonHallado(bool);

    QPointer<ZCMapCaja> m_caja;
    QPointer<ZCEditScript> m_editor;
    QMetaObject::Connection m_escrito; ///< in its text
    QPointer<QWidget> m_antes;         ///< had the keyboard
    QComboBox* m_donde;
    QLineEdit* m_texto;
    QLineEdit* m_nuevo;
    QCheckBox* m_mayusculas;
    QCheckBox* m_heredadas;
    QPushButton* m_reemplazar;
    QLabel* m_resultado;
    ZCTreeView* m_arbol;
    ZCFoundInFilesModel* m_scripts;
    ZCFoundInMapObjetosModel* m_objetos;
    bool m_viejo = false; ///< the results, until the event loop has looked again
    QString m_buscado;    ///< in the script in front
};
