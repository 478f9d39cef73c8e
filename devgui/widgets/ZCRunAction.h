#pragma once

#include <QAction>

class ZCMapObjeto;

/// The action of an Action object. Its data is the object, as `const ZCMapObjeto*`. It follows when a process enables,
/// disables, shows or hides the object. A key that several have means the one around the keyboard.
class ZCRunAction : public QAction
{
    Q_OBJECT
public:
    ZCRunAction(const ZCMapObjeto* accion, QObject* padre);

protected:
    bool event(QEvent*) override;

protected slots:
    void onSignalRun(int nSignal);
};
