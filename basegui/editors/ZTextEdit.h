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

    explicit ZTextEdit(QWidget* parent = nullptr);

    /// The text as HTML when rich text is accepted, else plain; empty when nothing is written.
    Q_INVOKABLE QString GetText() const;
    ZCTextEdit* GetTextEdit() const { return m_textEdit; }
    QTextDocument* document() const { return m_textEdit->document(); }

    void SetAceptaTextoEnriquecido(bool acepta);
    bool GetAceptaTextoEnriquecido() const { return m_enriquecido; }
    /// All toolbars together; each shows only while its group is visible too.
    void SetToolbarVisible(bool visible);
    /// The group's toolbar and its actions.
    void SetGrupoVisible(EGrupo grupo, bool visible);
    void SetEstiloBotones(Qt::ToolButtonStyle estilo);
    QToolBar* GetToolBar(EGrupo grupo) const { return m_toolBars[grupo]; }
    /// A context menu with the editing actions, or none.
    void SetMenuContexto(bool menu);
    bool isReadOnly() const { return m_textEdit->isReadOnly(); }

public slots:
    /// In place of a text that would fill the memory stands a note that says so, which nobody can change.
    void SetText(const QString& texto);
    void SetReadOnly(bool readOnly);

signals:
    void textChanged();

protected:
    void showEvent(QShowEvent* event) override;
    void keyPressEvent(QKeyEvent* tecla) override;

private:
    void CreaToolBars();
    void CreaMenuContexto();
    void ActualizaToolBars();
    void ActualizaFormato();
    /// `acaba`: what is typed next goes on without it.
    void CambiaFormato(const QTextCharFormat& formato, bool acaba = false);
    void PonLista(int estilo);
    void EligeColor();

    ZCTextEdit* m_textEdit;
    QWidget* m_barra;
    QToolBar* m_toolBars[NumGrupos] = {};
    QActionGroup* m_acciones[NumGrupos] = {};
    QFontComboBox* m_fuente = nullptr;
    QComboBox* m_size = nullptr;
    QAction* m_color = nullptr;
    bool m_grupoVisible[NumGrupos] = {true, true, true, true};
    bool m_toolbarVisible = true;
    bool m_enriquecido = true;
    int m_formateado = 0;       ///< revision of the text when its format last changed
    bool m_soloLectura = false; ///< as somebody has wanted it
    bool m_cabe = true;         ///< the text is shown, and no note
};
