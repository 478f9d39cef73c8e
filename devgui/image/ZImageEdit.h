#pragma once

#include "basegui/editors/ZAbstractBrowser.h"

#include <QImage>

class QAction;
class QActionGroup;
class ZCImagen;
class ZImageWidget;

/// Field with a picture: shown in one of six ways, cut, copied, pasted, and changed in the image editor, which F4, a
/// double click and the button open. Scripts use its slots.
class ZImageEdit : public ZAbstractBrowser
{
    Q_OBJECT
    Q_PROPERTY(bool readOnly READ isReadOnly WRITE setReadOnly)
    Q_PROPERTY(bool modified READ isModified WRITE setModified)
    Q_PROPERTY(bool focus READ hasImageFocus)
public:
    ZImageEdit(QWidget* padre, bool marco, Qt::Alignment alineacionBoton);

    /// Marks the menu entry of the current view mode.
    void ActualizaSeleccionAspecto();
    /// Shows a picture that was not made here: neither modified nor told.
    void SetImagen(const QImage& imagen);

    bool isModified() const { return m_bModificada; }
    void setModified(bool modificada) { m_bModificada = modificada; }
    bool hasImageFocus() const;

    ZImageWidget* m_pImageWidget;
    QImage m_imagen;
    int m_nAspecto = 2; ///< EMIAspectoDibujoGeneric
    bool m_bModificada = false;

signals:
    /// After every change that was made here, by a person or by a script.
    void imageChanged();

protected slots:
    void onEscalarImagen(QAction* pAction);
    void onEditarImagen();
    void onCortarImagen();
    void onCopiarImagen();
    void onPegarImagen();

public slots:
    int viewMode() { return m_nAspecto; }
    void setViewMode(int nMode);
    /// A copy that the widget owns.
    QObject* image();
    void setImage(ZCImagen* pImage);
    void editDialog() { onEditarImagen(); }
    void cut() { onCortarImagen(); }
    void copy() { onCopiarImagen(); }
    void paste() { onPegarImagen(); }
    bool canPaste();

    void setReadOnly(bool soloLectura) override;

protected:
    bool eventFilter(QObject* objeto, QEvent* evento) override;
    void onPressBrowser() override { onEditarImagen(); }

private:
    void CreaAcciones();
    void Repinta();
    void Cambia(const QImage& imagen);
    bool EsEditable() const { return !isReadOnly() && isEnabled(); }

    QActionGroup* m_escalas = nullptr;
    QAction* m_editar = nullptr;
    QAction* m_cortar = nullptr;
    QAction* m_pegar = nullptr;
};
