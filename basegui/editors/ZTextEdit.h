#pragma once

#include "basegui/editors/ZCTextEdit.h"

#include <QFrame>
#include <QTextCharFormat>

class QActionGroup;
class QComboBox;
class QFontComboBox;
class QToolBar;

/// Text box with its formatting toolbars. Without rich text it shows and gives plain text and has no toolbars.
class ZTextEdit : public QFrame
{
    Q_OBJECT
    Q_PROPERTY(QString text READ GetText WRITE SetText NOTIFY textChanged USER true)
    Q_PROPERTY(bool readOnly READ isReadOnly WRITE SetReadOnly)
public:
    /// The four toolbars.
    enum EGrupo { Estilos, Formato, Alineacion, Numeracion, NumGrupos };

    explicit ZTextEdit(QWidget* pParent = nullptr);

    /// The text as HTML when rich text is accepted, else plain; empty when nothing is written.
    Q_INVOKABLE QString GetText() const;
    ZCTextEdit* GetTextEdit() const { return m_pTextEdit; }
    QTextDocument* document() const { return m_pTextEdit->document(); }

    void SetAceptaTextoEnriquecido(bool bAcepta);
    bool GetAceptaTextoEnriquecido() const { return m_bEnriquecido; }
    /// All toolbars together; each shows only while its group is visible too.
    void SetToolbarVisible(bool bVisible);
    bool GetToolbarVisible() const { return m_bToolbarVisible; }
    /// The group's toolbar and its actions.
    void SetGrupoVisible(EGrupo eGrupo, bool bVisible);
    void SetEstiloBotones(Qt::ToolButtonStyle eEstilo);
    QToolBar* GetToolBar(EGrupo eGrupo) const { return m_apToolBars[eGrupo]; }
    /// A context menu with the editing actions, or none.
    void SetMenuContexto(bool bMenu);
    bool GetMenuContexto() const { return m_bMenuContexto; }
    bool isReadOnly() const { return m_pTextEdit->isReadOnly(); }

public slots:
    void SetText(const QString& szTexto);
    void SetReadOnly(bool bReadOnly);

signals:
    void textChanged();

private:
    void CreaToolBars();
    void CreaMenuContexto();
    void ActualizaToolBars();
    void ActualizaFormato();
    void CambiaFormato(const QTextCharFormat& formato);
    void PonLista(int nEstilo);
    void EligeColor();

    ZCTextEdit* m_pTextEdit;
    QWidget* m_pBarra;
    QToolBar* m_apToolBars[NumGrupos] = {};
    QActionGroup* m_apAcciones[NumGrupos] = {};
    QFontComboBox* m_pFuente = nullptr;
    QComboBox* m_pSize = nullptr;
    QAction* m_pColor = nullptr;
    bool m_abGrupoVisible[NumGrupos] = {true, true, true, true};
    bool m_bToolbarVisible = true;
    bool m_bEnriquecido = true;
    bool m_bMenuContexto = true;
};
